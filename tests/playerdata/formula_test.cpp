// Formulas that have to agree with the server.
#include "legion/legion_skill_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "support/pools_test.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/car_lv_up.h"

namespace {

using namespace GameFormula;
// Compares the client's own conversions with fixed numbers that the server must reach as well. The
// fixture supplies the tables and pools that these formulas read, so a pushed legion skill can
// change a result without a change of arguments. PlayerLevelInfo is fed experience in steps,
// taking its thresholds from the level table.
struct FormulaTest : test::PoolsTest {};

TEST_F(FormulaTest, PaysForEnergyAndVigour) {
  EXPECT_EQ(f_EnergyCost2Exp(30, 6), 1800);
  EXPECT_EQ(f_VigorCost2Exp(30, 2), 600);
  EXPECT_EQ(f_EnergyCost2Money(30, 6), 720);
  // The exact sum lies between two tens, and 756 becomes 760 rather than being cut to 750.
  EXPECT_EQ(f_EnergyCost2Money(33, 6), 760) << "756, in whole tens";
  EXPECT_EQ(f_VigorCost2Money(1, 2), 370);

  EXPECT_EQ(f_Exp2AddExp(1800), 0);
  // The bonus depends on the legion's skill: without it nothing is added, and with this one it is
  // a twentieth, 1800 / 20 = 90.
  push(LegionSocketCmd::SC_LegionSkillLv, std::vector<SC_LegionPersionSkillInfo>{{9, 10}});
  EXPECT_EQ(f_Exp2AddExp(1800), 90);
}

TEST_F(FormulaTest, AttemptsGrowDearer) {
  EXPECT_EQ(f_RMEliteBuyTimesCost(0), 30);
  EXPECT_EQ(f_RMEliteBuyTimesCost(10), 130);
  EXPECT_EQ(f_CrossServerBattleBuyTimesCost(10, 2, 3), 120);
  EXPECT_EQ(f_CrossServerBattleBuyTimesCost(10, 2, 0), 0);
}

TEST_F(FormulaTest, LevelsRiseWhileExperienceComesIn) {
  const auto need = [](int level) { return tables().m_CarLvUpSC.f_GetSC(level)->iCardType; };
  PlayerLevelInfo info;
  info.f_UpdateInfo(10, 50);
  info.f_AddExp(need(11) + need(12));
  EXPECT_EQ(info.m_iAddLv(), 12);
  EXPECT_EQ(info.m_iAddExp(), 50);
  EXPECT_EQ(info.m_iTotalAddExp(), need(11) + need(12));
  // The 50 left over from before still count, so this fills the level exactly; reaching the need
  // is enough to rise.
  info.f_AddExp(need(13) - 50);
  EXPECT_EQ(info.m_iAddLv(), 13);
  EXPECT_EQ(info.m_iAddExp(), 0);
  info.f_UpdateInfo(99, 5);
  // Of the 5 + 70 points that remain beyond level 100, nothing is kept.
  info.f_AddExp(need(100) + 70);
  EXPECT_EQ(info.m_iAddLv(), 100);
  EXPECT_EQ(info.m_iAddExp(), 0) << "there is no further level";
}

TEST_F(FormulaTest, VipLevelFollowsItsExperience) {
  EXPECT_EQ(f_GetVipLv(0), 0);
  EXPECT_EQ(f_GetVipLv(59), 0);
  // The threshold itself belongs to the higher level, while 59 is still one short.
  EXPECT_EQ(f_GetVipLv(60), 1);
  EXPECT_EQ(f_GetVipLv(2'000'000'000), 15);
}

}  // namespace

// What a player is told of what is open to him.
#include "ui/open_systems.h"

#include "playerdata/milestones.h"
#include "playerdata/privileges.h"
#include "support/pages_test.h"
#include "support/team_test.h"

namespace {

struct OpenSystemsTest : test::WithPages<test::TeamTest> {
  void level(int level) { pools().m_UserData->f_UpdateLeader(level, 0); }
  // The result is + or - and the hint without its leading colour mark. The hint must be at least
  // as long as the mark, or substr throws, so even an empty hint needs one.
  static std::string check(int type, int value) {
    const auto [isOpen, hint] = UITool::f_CheckOpen(type, value);
    return (isOpen ? "+" : "-") + hint.substr(std::string("[ff5e00]").size());
  }
};

TEST_F(OpenSystemsTest, ALevelOpensTheLastAndLeadsToTheNext) {
  // The levels are read from the tables, so the test checks the borders and not fixed numbers.
  const int elite = f_GetSysOpenLevel(EM_NeedLevel::DungeonEliteLevel);
  level(elite);
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().opened, "精英副本");
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().page, std::string("DungeonChapterPage"));
  // One level earlier the same feature is the next one, together with the level it takes.
  level(elite - 1);
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().next, "精英副本");
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().nextLevel, elite);
  level(f_GetSysOpenLevel(EM_NeedLevel::PatrolLevel));
  // Two features that open at the same level are named together.
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().opened, "领地巡逻、讨伐叛军");
  level(999);
  // Above the last feature there is no next one, which is told by an empty name and level 0.
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().next, "");
  EXPECT_EQ(UITool::f_GetCurLevelOpenSystemDes().nextLevel, 0);
}

TEST_F(OpenSystemsTest, ConditionsSayWhatTheyTake) {
  level(30);
  own(eUserAttr_Vip, 60);
  EXPECT_EQ(check(1, 5), "+");
  // The level itself is enough: 30 meets 30, and 31 doesn't. The hint is given in both cases.
  EXPECT_EQ(check(2, 30), "+30级可购买");
  EXPECT_EQ(check(2, 31), "-31级可购买");
  EXPECT_EQ(check(6, 60), "+需要达到VIP1") << "rows name the experience, players the level";
  EXPECT_EQ(check(6, 300), "-需要达到VIP2");
  // A type that isn't known counts as closed, with an empty hint.
  EXPECT_EQ(check(7, 0), "-");
}

TEST_F(OpenSystemsTest, FeaturesTellHowFarThePlayerIs) {
  EXPECT_EQ(check(3, 9), "-过关斩将达到9星可购买");
  EXPECT_EQ(check(4, 100), "-竞技场曾达第100名可购买") << "he has never fought there";
  EXPECT_EQ(check(5, 1), "-军团达到1级可购买") << "he is in no legion";
  // Without a legion level 1 is out of reach, but a condition of 0 is met by anybody.
  EXPECT_EQ(check(5, 0).front(), '+');
  // The functions give the stars, the best arena rank and the legion level, in this order.
  milestones() = {[] { return 9; }, [] { return 100; }, [] { return 3; }};
  EXPECT_EQ(check(3, 9).front(), '+');
  EXPECT_EQ(check(4, 100).front(), '+');
  // Ranks count the other way round: a best rank of 100 meets 100 but not 99.
  EXPECT_EQ(check(4, 99).front(), '-');
  EXPECT_EQ(check(5, 3).front(), '+');
}

}  // namespace

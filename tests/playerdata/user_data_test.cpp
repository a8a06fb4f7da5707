// The player's own record.
#include "playerdata/user_data_unit.h"

#include "net/messages/goods.h"
#include "playerdata/achievement.h"
#include "playerdata/award_pool.h"
#include "support/pools_test.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/car_lv_up.h"

namespace {

using enum SocketCommand;

using Attributes = std::vector<struct SC_UserAttr>;

struct UserDataTest : test::PoolsTest {
  // The pairs are attribute and new value, sent the way the server sends them.
  void set(const Attributes& attributes) { push(SC_UserAttr, attributes); }

  UserDataUnit& user = *pools().m_UserData;
};

TEST_F(UserDataTest, StartsWithTheLogin) {
  // Two events write into this list. The points of 300 have to arrive as level 2 through both of
  // them.
  std::vector<int> vipLevels;
  // The listeners come before the push, since they would miss a login that has already been
  // handled.
  gameEvents().f_AddListener(MessageDef::PlayerVipUpdate,
                             [&](const Arg& level) { vipLevels.push_back(level.toInt()); });
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, [&](const Arg& data) {
    const auto progress = data.object<AchievementProgress>();
    EXPECT_EQ(progress->condition, EM_AchievementTaskCondition::eAchv_VipLv);
    vipLevels.push_back(progress->value);
  });
  CMsg_GTC_AccountLoginRelt role{.createTime = 77, .loginDays = 1, .szRoleName = "阿虎"};
  // The text for the sex follows from the leader's card.
  role.attr[eUserAttr_MainCard] = 1001;
  role.attr[eUserAttr_Level] = 55;
  role.attr[eUserAttr_Vip] = 300;
  role.attr[eUserAttr_CrossServerScore] = 19;
  push(SC_UserAttrInit, role);
  tick();
  EXPECT_EQ(vipLevels, (std::vector{2, 2}));
  EXPECT_EQ(user.m_szRoleName(), "阿虎");
  EXPECT_EQ(user.m_CreateTime(), 77);
  EXPECT_STREQ(user.m_szSexDesc(), "女");
  EXPECT_EQ(user.f_GetProperty(eUserAttr_CrossServerScore), 19);

  // The level is that of the leader's card, whatever the server says here.
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Level), 0);
  user.f_UpdateLeader(10, 50);
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Level), 10);
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Exp), 50);
  // The experience needed is read from the row of the next level, so a hero at level 10 looks at
  // row 11.
  const int need = tables().m_CarLvUpSC.f_GetSC(11)->iCardType;
  EXPECT_FLOAT_EQ(user.mExpPercent(), 50.0F / static_cast<float>(need));
  user.f_UpdateLeader(100, 0);
  // At level 100 the bar is full even with no experience.
  EXPECT_EQ(user.mExpPercent(), 1);
}

TEST_F(UserDataTest, ManyChangesCostOneRedraw) {
  const auto redraws = countRedraws(UIMessageDef::UI_UPDATE_USERINFOR);
  Attributes ten;
  // Ten attributes from 7 to 16 get 107 to 116. Energy is the last of them, hence the 116 below.
  for (uint8_t which = 7; which < 17; ++which) ten.push_back({which, 100 + which});
  set(ten);
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 100, 5}, {2, 106, 5}});
  // The redraw is put off until the tick, so the attributes and the items pushed before it share a
  // single one.
  tick();
  EXPECT_EQ(*redraws, 1);
  EXPECT_EQ(user.f_GetProperty(eUserAttr_Energy), 116);
  set({{200, 5}, {31, 5}});
  EXPECT_EQ(user.f_GetProperty(31), 5);
  // An attribute number outside the known range is dropped and reads as 0, while 31 is still
  // stored.
  EXPECT_EQ(user.f_GetProperty(200), 0);
}

TEST_F(UserDataTest, TellsWhatIsGained) {
  staticValue().m_curScene = EM_Scene::GameMain;
  set({{eUserAttr_Sycee, 100},
       {eUserAttr_Energy, 80},
       {eUserAttr_Vip, 60},
       {eUserAttr_MainCard, 1},
       {eUserAttr_CardPower, 5000},
       {eUserAttr_Level, 9}});
  set({{eUserAttr_Sycee, 150}});
  set({{eUserAttr_Sycee, 120}});
  // This sets the experience to 50 without telling of a gain, so the 60 that follows counts as 10.
  user.f_UpdateLeader(9, 50);
  set({{eUserAttr_Exp, 60}});
  // Gains of one kind are added up: 100 from nothing and then 50 make 150, and the later fall to
  // 120 takes nothing away. Energy, VIP points, card, power and level are not told at all.
  EXPECT_EQ(pools().m_AwardPool->m_GetLoginAward,
            (AwardList{{EM_ResourceType::Money, eUserAttr_Sycee, 150},
                       {EM_ResourceType::Money, eUserAttr_Exp, 10}}));
}

TEST_F(UserDataTest, RemembersEnergyBeforeALevelUp) {
  set({{eUserAttr_Energy, 80}, {eUserAttr_Vigor, 20}});
  set({{eUserAttr_Energy, 74}});
  set({{eUserAttr_Energy, 100}});
  // Going down to 74 was remembered at once. The jump to 100 is not, so the value from before it
  // can still be read.
  EXPECT_EQ(user.mOldEnergyValue(), 74);
  EXPECT_EQ(user.mOldVigorValue(), 20);
  set({{eUserAttr_Vigor, 18}});
  // Spending vigor brings both remembered values up to date, energy included.
  EXPECT_EQ(user.mOldEnergyValue(), 100);
  EXPECT_EQ(user.mOldVigorValue(), 18);
  set({{eUserAttr_Energy, 101}});
  // A small rise is taken over later, after the app has turned, and not within the push.
  app.turns(2);
  EXPECT_EQ(user.mOldEnergyValue(), 101) << "that had come back by itself";
}

TEST_F(UserDataTest, CountsFromTheLastRestoring) {
  session().m_iNewServerTime(1'000'000);
  // With no time told by the server yet, the current server time is the starting point.
  user.InitDataDefault();
  EXPECT_EQ(user.m_lastEnergyRestoreTime(), session().f_GetServerTime());
  push(SC_EnergyTime, SC_RestoreTime{5});
  push(SC_VigorTime, SC_RestoreTime{6});
  push(SC_CrusadeTokenTime, SC_RestoreTime{7});
  // Starting again must not overwrite the times that the server has told in between.
  user.InitDataDefault();
  EXPECT_EQ(user.m_lastEnergyRestoreTime(), 5);
  EXPECT_EQ(user.m_lastVigorRestoreTime(), 6);
  EXPECT_EQ(user.m_lastCrusadeRestoreTime(), 7);
}

}  // namespace

// The pools' common ground: how they are made, and how they follow the server's lists.
#include "support/pools_test.h"

#include "playerdata/award_pool.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/reddot_message_pool.h"

namespace {

using enum SocketCommand;

// Uses the goods to show how a pool follows the server's lists. Records are pushed as a list, as
// gains or as changes, and are told apart by id, while amounts are added up over the stacks of a
// kind. The award list and the red dots show which changes are reported as gains, which depends on
// the scene. Broken lines and a new account test what has to be forgotten and what has to stay the
// same object.
constexpr int kEnergyPill = 200;

struct PoolsTest : test::PoolsTest {
  BaseGoodsPool& goods() { return *pools().m_BaseGoodsPool; }
  AwardList& gained() { return pools().m_AwardPool->m_GetLoginAward; }
};

// What they listen for is registered while they are made, which fails when a command carries other
// records, or comes on another connection.
TEST_F(PoolsTest, AreMadeAnewForAnotherAccount) {
  push(SC_ItemInfo, std::vector{SC_ItemInit{1, kEnergyPill, 3}});
  // Held beyond the pools' end, so the old record can still be looked at afterwards.
  const auto stack = goods().f_GetForId(1);
  Data_Pool::f_InitPool();
  EXPECT_EQ(goods().f_Count(), 0);
  // The same id as in the old pool: were that still listening, its record would change from 3 to 5
  // too.
  push(SC_ItemInfo, std::vector{SC_ItemInit{1, kEnergyPill, 5}});
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(kEnergyPill), 5);
  EXPECT_EQ(stack->m_iNum, 3) << "the old pool still listens";
}

TEST_F(PoolsTest, FollowTheServersList) {
  push(SC_ItemInfo,
       std::vector<SC_ItemInit>{{1, kEnergyPill, 3}, {2, kEnergyPill, 4}, {3, 101, 9}});
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(kEnergyPill), 7);
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{4, 101, 1}}, EM_Change::Gained);
  // A change carries the new total, not a difference, so the stack of 3 holds 10 and not 13.
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, kEnergyPill, 10}}, EM_Change::Changed);
  remove(SC_ItemRemove, 2);
  // Removing an id that is not there has no effect.
  remove(SC_ItemRemove, 77);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(kEnergyPill), 10);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(101), 10);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(5), 0);
  // Values that name no known change are ignored together with their records, so id 9 does not
  // appear.
  for (const int other : {-1, 3, 4})
    push(SC_ItemInfo, std::vector<SC_ItemInit>{{9, 101, 1}}, static_cast<EM_Change>(other));
  EXPECT_EQ(goods().f_Count(), 3);
}

// The list may take several messages. What has stayed is no news.
TEST_F(PoolsTest, ForgetWhatHasGoneWhileTheLineWasBroken) {
  // Gains are recorded on this scene, and without it the empty list at the end would prove
  // nothing.
  staticValue().m_curScene = EM_Scene::GameMain;
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, kEnergyPill, 3}, {2, 101, 9}, {3, 101, 1}});
  const auto pills = goods().f_GetForId(1), last = goods().f_GetForId(3);
  gained().clear();
  // A new login, so the lists that follow are held against the old records instead of being plain
  // additions.
  ++session().m_iLogins;
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, kEnergyPill, 2}});
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{3, 101, 1}});
  // Ends the new list: whatever was not named since the login goes, here the nine pieces of id 2.
  gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack);
  // The same objects are kept and updated, so whoever holds one sees the new number.
  EXPECT_EQ(goods().f_GetForId(1), pills);
  EXPECT_EQ(goods().f_GetForId(3), last);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(kEnergyPill), 2);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(101), 1);
  EXPECT_TRUE(gained().empty());
}

TEST_F(PoolsTest, OneBadRecordDoesNotCostTheOthers) {
  constexpr int kNewKind = 999'999;
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 101, 3}});
  // Id 1 is replaced by 4 instead of being added to, and the kind without a table row does not
  // keep id 3 from arriving.
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 101, 4}, {2, kNewKind, 1}, {3, 101, 5}});
  // Id 8 is unknown and a change does not create it, but id 3 behind it still becomes 6, which
  // makes 4 + 6 = 10.
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{8, 101, 1}, {3, 101, 6}}, EM_Change::Changed);
  EXPECT_EQ(goods().f_GetHaveNumByTemplate(101), 10);
  EXPECT_EQ(goods().f_Count(), 3);
  // A record of an unknown kind still has a table row to read from, with zero in it, so readers
  // need no check of their own.
  EXPECT_EQ(goods().f_GetForId(2)->m_BaseGoodsDT()->iImportant, 0);
  EXPECT_EQ(goods().f_GetAllKnown().size(), 2U);
}

TEST_F(PoolsTest, GainsCountOnTheMainScene) {
  const auto& dots = *pools().m_ReddotMessagePool;
  // Pushed before the main scene is set, so these three are what the player has and not what he
  // gained.
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 101, 3}});
  EXPECT_TRUE(gained().empty());
  staticValue().m_curScene = EM_Scene::GameMain;
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 101, 10}}, EM_Change::Changed);
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{1, 101, 2}}, EM_Change::Changed);
  push(SC_ItemInfo, std::vector<SC_ItemInit>{{2, 101, 1}}, EM_Change::Gained);
  // From 3 to 10 are seven and the new stack is one more, together 8; the fall from 10 to 2 takes
  // nothing away.
  EXPECT_EQ(gained(), (AwardList{{EM_ResourceType::Good, 101, 8}}));
  // The dot counts the occasions and not the pieces: two gains, whatever their size.
  EXPECT_EQ(dots.f_GetNum(EM_ReddotMsgType::GoodsBagNewGoods), 2);
}

}  // namespace

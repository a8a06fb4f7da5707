// The rankings: whose rows they take, and the player's own place in them.
#include "home/ranks/rank_list_pool.h"

#include "framework/game/session.h"
#include "support/team_test.h"

namespace {

using enum SocketCommand;

constexpr int64_t kSelf = 100'001, kBull = 7, kDragon = 8;
constexpr int kRows = 1, kPraises = 2;

struct RanksTest : test::TeamTest {
  RanksTest() { session().m_iUserId = kSelf; }

  RankListPool& ranks = *pools().m_RankListPool;
  using Players = std::vector<RC_RankerUserPowerNode>;

  // The kind travels as the first value of the message: with kRows the pool takes ranks and
  // praises from the rows, with kPraises it changes the praises alone.
  void pushPlayers(const Players& players, int kind = kRows) {
    push(RC_RankerUserPower,
         messageBody(RC_RankerUserPower, std::span(players), {.values = {kind}, .text = {}}));
  }
  void pushPlayer(int64_t id, const char* name) {
    push(ChatSocketCommand::RC_UserView, RC_UserView{id, {.m_szName = name}});
  }
  void pushLegion(int64_t id, int level, int64_t power) {
    push(RC_LegionPowerInfo,
         ::RC_LegionPowerInfo{id, static_cast<uint8_t>(level), power, 201, "虎豹骑"});
  }
  // Writes each row as rank, name, colon and praises, so one comparison also covers the order and
  // the number of rows.
  std::string players() const {
    std::string all;
    for (const auto& one : const_cast<RankListPool&>(ranks).f_GetPowerList().f_GetAll())
      all += formatted("{0}{1}:{2} ", one->m_Rank, one->m_PlayerInfo->m_szName, one->m_PraiseTimes);
    return all;
  }
};

TEST_F(RanksTest, PlayersOfWhomNothingIsKnownAreLeftOut) {
  pushPlayer(kBull, "阿牛");
  // Only kBull was introduced by RC_UserView; the row of kDragon has no known player behind it and
  // is dropped.
  pushPlayers({{kBull, 1, 3}, {kDragon, 2, 0}});
  EXPECT_EQ(players(), "1阿牛:3 ");
  // These rows carry rank 0, yet rank 1 has to stay while 3 praises become 4. kDragon must not
  // slip in this way either.
  pushPlayers({{kBull, 0, 4}, {kDragon, 0, 1}}, kPraises);
  EXPECT_EQ(players(), "1阿牛:4 ");
}

TEST_F(RanksTest, TheOwnRowIsTheOwnPlace) {
  session().m_szRoleName = "阿虎";
  // No RC_UserView is sent for kSelf: his name comes from the session, so m_szRoleName has to be
  // set before the rows arrive.
  pushPlayers({{kSelf, 5, 1}});
  EXPECT_EQ(players(), "5阿虎:1 ") << "before the server has told of him";
  push(RC_RankerUserPowerSelf, RC_RankerUserPowerSelfNode{.iPower = 9000,
                                                          .iRank = 4,
                                                          .iPraiseNum0 = 1,
                                                          .iPraiseNum1 = 2,
                                                          .szLegionName = "虎豹骑"});
  // Rank 5 becomes 4 in the row that is already there, without a second one; the 2 shown is
  // iPraiseNum1.
  EXPECT_EQ(players(), "4阿虎:2 ");
  EXPECT_TRUE(ranks.AlreadyPraise());
  EXPECT_EQ(ranks.f_GetSelfPower()->m_PlayerInfo->m_szLegion, "虎豹骑");
  EXPECT_EQ(ranks.f_GetSelfPower()->m_PlayerInfo->m_iBattlePower, 9000);
}

TEST_F(RanksTest, LegionsKeepUpWithWhatTheServerTells) {
  pushLegion(1, 3, 500);
  push(RC_RankerLegionPower, std::vector<RC_RankerLegionPowerNode>{{1, 1}, {2, 2}});
  // Told after the ranking, the new power still has to reach the existing row: 500 becomes 800.
  // Legion 2, ranked but never described, gets no row.
  pushLegion(1, 4, 800);
  const auto& all = ranks.f_GetLegionList().f_GetAll();
  ASSERT_EQ(all.size(), 1U);
  EXPECT_EQ(all[0]->m_LegionPower, 800);
  EXPECT_EQ(all[0]->m_LegionInfo.Lv, 4);
  push(RC_RankerLegionPowerSelf, RC_RankerLegionPowerNode{1, 12});
  EXPECT_EQ(ranks.f_GetSelfLegion()->m_Rank, 12);
  // An empty node, with legion id 0, takes the own place away again instead of leaving rank 12
  // behind.
  push(RC_RankerLegionPowerSelf, RC_RankerLegionPowerNode{});
  EXPECT_FALSE(ranks.f_GetSelfLegion());
}

}  // namespace

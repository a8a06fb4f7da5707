// The tower on the local server: who may fight where, and that everybody meets a limit some day.
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "support/realm_test.h"
#include "tables/challenges/running_man_tollgate.h"

namespace {

using enum SocketCommand;

// Requests go to the local server and its result codes are compared, first for one player's run
// through the tower, then for simulated fights of all the realm's players. The first test depends
// on its order, since each accepted request changes what the next may do. The second calls the
// fight code directly and sends no requests.
struct TowerRealmTest : test::RealmTest {
  int32_t fight(uint16_t chapter, uint8_t stage, uint8_t stars) {
    return ask(CS_RunningManChallenge, chapter, stage, stars);
  }
};

TEST_F(TowerRealmTest, ARunGoesOnWhereItIsAndEndsWithADefeat) {
  EXPECT_EQ(fight(1, 2, 3), eOR_ParamErr) << "there is one before it";
  EXPECT_EQ(fight(2, 1, 3), eOR_ParamErr);
  EXPECT_EQ(fight(1, 1, 4), eOR_ParamErr);
  EXPECT_EQ(ask(CS_RunningManSweep), eOR_ParamErr);
  EXPECT_EQ(ask(CS_RunningManChapBox, uint16_t{1}), eOR_ParamErr);
  EXPECT_EQ(ask(CS_RunningManElite, uint16_t{1}), eOR_ParamErr);
  // Success means that the fight took place, not that it was won. The refusals before it have used
  // nothing up.
  EXPECT_EQ(fight(1, 1, 1), OR_Succeed);
  EXPECT_EQ(fight(1, 1, 1), eOR_ParamErr) << "a leader of the first level has lost";
  EXPECT_EQ(ask(CS_RunningManReset), OR_Succeed);
  EXPECT_EQ(ask(CS_RunningManReset), eOR_TimesLimit);
  EXPECT_EQ(fight(1, 1, 1), OR_Succeed);
}

TEST_F(TowerRealmTest, EverybodyGetsSomeWay) {
  const auto wins = [&](server::Player& player, int id) {
    const RunningManTollgateDT& stage = *server::gameData().m_RunningManTollgateSC.f_GetSC(id);
    return server::fight(player, server::lineUp(player), server::monstersOf(stage)).isWon;
  };
  constexpr int kOpensAt = 18, kStrong = 58, kFirstChapter = 3, kLast = 45;
  for (server::Player* player : realm.everybody()) {
    if (player->level() < kOpensAt) continue;
    EXPECT_TRUE(wins(*player, kFirstChapter)) << player->level();
    // From level 58 on, the last stage isn't fought at all. Below that it has to be lost.
    EXPECT_TRUE(player->level() >= kStrong || !wins(*player, kLast)) << player->level();
  }
}

}  // namespace

// The training ground and the tactics: what waits, what heroes gain, and what the server is told.
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"
#include "tables/dungeon/tactical.h"

namespace {

using Places = TariningAndTacticalPool::Places;

// Pushes the state of the training ground and the tactics, then looks at the heroes, the dots and
// the bytes sent to the server. Tactics are given as one number of studies plus a tactic for each
// place in the fight. From these the pool finds the table row that a hero fights by, so changing
// the studies, the places or the team can change his row and the team's power.
struct TrainingTest : test::RequestTest {
  TariningAndTacticalPool& training = *pools().m_TariningAndTacticalPool;

  void study(int studies, Places places = {}) {
    push(SocketCommand::SC_TacticalFormat, TacticalInfo{studies, places});
  }
  // Gives 0 for a tactic that has not been studied yet, where the pool has no row.
  int rowOf(int tactic) {
    const TacticalDT* row = training.f_GetTactical(tactic);
    return row ? row->iId : 0;
  }
  int tacticOf(int hero) {
    const TacticalDT* row = cards.f_GetForId(hero)->m_TacticalDT;
    return row ? row->iId : 0;
  }
};

TEST_F(TrainingTest, TacticsTakeTurnsInRising) {
  study(3);
  EXPECT_EQ(rowOf(5), 0);
  EXPECT_EQ(rowOf(3), 3);
  study(23);
  // Ten tactics take turns, so tactic 5 has the rows 5, 15, 25 and so on. Of 23 studies 15 is the
  // last one reached, which is level 2. Tactic 2 has reached 22, its third row.
  EXPECT_EQ(rowOf(5), 15);
  EXPECT_EQ(training.f_GetTacticalLv(5), 2);
  EXPECT_EQ(rowOf(2), 22);
  EXPECT_EQ(training.f_GetTacticalLv(2), 3);
  study(10);
  EXPECT_EQ(training.f_GetTacticalLv(10), 1);
  // A negative number counts as nothing studied, so the next study is the first row.
  study(-5);
  EXPECT_EQ(training.f_GetNextStudy()->iId, 1);
}

// A tactic belongs to a place in the fight, whoever stands there.
TEST_F(TrainingTest, HeroesFightByTheTacticsOfTheirPlaces) {
  ownHeroes({kLeader, 1200, 1201});
  place(0, kLeader);
  place(1, 1200);
  // The first place in the fight takes team slot 1, hero 1200, and the second takes slot 0, the
  // leader. Tactic 5 therefore goes to 1200 and tactic 2 to the leader.
  push(SocketCommand::SC_FightPos, SC_ClothArrayInfo{{1, 0, 8, 8, 8, 8}});
  study(23, {5, 2, 3, 200, 0, 0});
  EXPECT_EQ(tacticOf(1200), 15);
  EXPECT_EQ(tacticOf(kLeader), 22);
  const int power = team.f_GetTotalBattlePower();

  // The heroes change as soon as the request is made; no answer is played here.
  training.f_TacticalAppCard({0, 5, 0, 0, 0, 0}, {});
  EXPECT_EQ(tacticOf(1200), 0) << "it has left him";
  EXPECT_EQ(tacticOf(kLeader), 15);
  EXPECT_NE(team.f_GetTotalBattlePower(), power);
  // Hero 1201 takes over the leader's team slot and with it his place in the fight, so the tactic
  // passes to him.
  place(0, 1201);
  EXPECT_EQ(tacticOf(kLeader), 0);
  EXPECT_EQ(tacticOf(1201), 15);
}

TEST_F(TrainingTest, DotsTellWhatWaits) {
  using enum EM_ReddotMsgType;
  TariningInfo ground{.TariningTime = 12};
  ground.m_TariningInfo[3] = {7, 2, 100, 1};
  push(SocketCommand::SC_TacticalTransInfo, ground);
  push(SocketCommand::SC_TacticalTransInfo, ground);
  EXPECT_EQ(dots(TariningGetAward), 2) << "they add up";
  // Twelve trainings exceed the ten free ones of a day, and the rest must be 0 and not -2.
  EXPECT_EQ(training.f_GetFreeTime(), 0);
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(training.f_GetFreeTime(), 10);

  study(0);
  EXPECT_EQ(dots(TacticalStdySkill), 0);
  push(SocketCommand::SC_ItemInfo,
       std::vector<SC_ItemInit>{{1, TariningAndTacticalPool::TacticalGoodsId, 10}});
  // The studies are pushed again after the goods have come, so that the dot is counted with them.
  study(0);
  EXPECT_EQ(dots(TacticalStdySkill), 1);
}

TEST_F(TrainingTest, Requests) {
  // The text holds the command and then the body in hexadecimal bytes, so 19 below reads as 13. A
  // request without a value still sends one zero byte.
  EXPECT_EQ(sent([&] { training.f_TrainingSendInfo({}); }), "15110 00");
  EXPECT_EQ(sent([&] { training.f_TrainingTransSend(19, {}); }), "15111 13");
  EXPECT_EQ(sent([&] { training.f_TrainingGetAward(2, {}); }), "15112 02");
  EXPECT_EQ(sent([&] { training.f_TacticalTransSycee({}); }), "15113 00");
  EXPECT_EQ(sent([&] { training.f_OneKeyMoneyTrainingTransSend({}); }), "15114 00");
  EXPECT_EQ(sent([&] { training.f_TacticalPickupOneKey({}); }), "15115 00");
  EXPECT_EQ(sent([&] { training.f_TacticalSendInfo({}); }), "15116 00");
  EXPECT_EQ(sent([&] { training.f_TacticalStudy({}); }), "15117 00");
  EXPECT_EQ(sent([&] { training.f_TacticalAppCard({1, 2, 3, 4, 5, 6}, {}); }),
            "15118 01-02-03-04-05-06");
}

}  // namespace

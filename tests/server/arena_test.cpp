// The arena of the local server: who gets which place, what that costs and earns, and how likely a
// win is.
#include "server/features/pvp/arena.h"
#include "server/people/daily_player.h"
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;

// The player is raised to some level, given vigor and sent against places of the arena, and the
// tests read from his place whether he has won. A fight that was carried out returns OR_Succeed
// even when it is lost, so the code alone does not tell. A place of 0 means that he has none yet,
// and the tests then count from 5001. The night's awards are seen by the ids they use up, and
// attacks of others are brought on with realm.hurry.
struct ArenaServerTest : test::RealmTest {
  void vigor(int points) { player().attribute(eUserAttr_Vigor, points); }
  int32_t place() { return server::arenaPlacesOf(player()).now; }
  // With all heroes and things of another one.
  void become(const server::Player& other) {
    wear<SC_CardInit, SC_EquipInfo, SC_TreasureInfo, SC_FormationInfo, SC_BattleForm, TacticalInfo>(
        other);
  }
  // The records are put one by one under the ids they have with the other player, and nothing is
  // taken away first. His place in the arena is not among them, so he keeps it.
  template <class... Records>
  void wear(const server::Player& other) {
    const auto take = [&]<class Record>(std::vector<Record> all) {
      for (const Record& one : all) player().put(one);
    };
    (take(other.all<Records>()), ...);
  }
  // A challenge is accepted for places on the list that was asked for last, so the list has to
  // come first.
  int32_t fight(int32_t place) {
    ask(Command::CS_ArenaList);
    return ask(Command::CS_ArenaChallenge, place, 0);
  }
};

TEST_F(ArenaServerTest, OnlyThoseWhoWereShownCanBeFought) {
  server::playUpTo(player(), 80);
  // A fight costs 2. One is left after the first, too little for the fight against 4961.
  vigor(3);
  EXPECT_EQ(ask(Command::CS_ArenaChallenge, 4981, 0), eOR_UserNotFound);
  EXPECT_EQ(fight(3), eOR_LevelLimit);
  EXPECT_EQ(fight(4981), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChallenge, 4981, 0), eOR_UserNotFound)
      << "he stands there himself";
  EXPECT_EQ(fight(4961), eOR_ResLimit);
  vigor(100);
  ask(Command::CS_ArenaList);
  EXPECT_EQ(ask(Command::CS_ArenaSweep, 4961, uint8_t{5}, 1), eOR_ParamErr)
      << "those above are fought";
  EXPECT_EQ(ask(Command::CS_ArenaSweep, 5000, uint8_t{5}, 1), OR_Succeed);
}

// In his first week he wins about two fights of three against those who stand close above him.
TEST_F(ArenaServerTest, WhoPlaysEveryDayClimbsSlowly) {
  constexpr int16_t kLevels[] = {10, 16, 19, 22, 25, 28, 30}, kFightsOfADay = 15, kStep = 20;
  int won = 0;
  for (const int16_t level : kLevels) {
    server::playUpTo(player(), level);
    vigor(2 * kFightsOfADay);
    for (int i = 0; i < kFightsOfADay; ++i) {
      const int32_t before = place();
      EXPECT_EQ(fight((before == 0 ? 5001 : before) - kStep), OR_Succeed);
      // Of 7 * 15 = 105 fights, between 56 and 84 have to be won, which is 53 to 80 percent.
      won += place() != before;
    }
  }
  EXPECT_GT(won, 55);
  EXPECT_LT(won, 85);
}

TEST_F(ArenaServerTest, ACardLiesBehindEachWonFight) {
  server::playUpTo(player(), 80);
  vigor(100);
  EXPECT_EQ(fight(4981), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChooseAward, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChooseAward, uint8_t{1}), eOR_ParamErr);
}

TEST_F(ArenaServerTest, EachNightIsPaidAndPlacesCanBeLost) {
  constexpr int kDay = 24 * 3600;
  server::playUpTo(player(), 30);
  vigor(10);
  EXPECT_EQ(fight(4801), OR_Succeed);
  // The fame expected below belongs to this very place, so there is no use in going on without it.
  ASSERT_EQ(place(), 4801);
  const int64_t last = player().newId();
  clock.set(clock.seconds() + 2 * kDay);
  realm.arrive(player());
  const int fame = player().attribute(eUserAttr_Fame);
  for (const int night : {1, 2})
    EXPECT_EQ(ask(Command::CS_AwardCenterRecv, last + night), OR_Succeed);
  EXPECT_EQ(player().attribute(eUserAttr_Fame), fame + 2 * 300);

  // Counts the awards by their ids. If `before` is 100 and seven awards take 101 to 107, the next
  // id is 108, and 108 - 100 - 1 = 7.
  const auto nightsAfter = [&](int days) {
    const int64_t before = player().newId();
    clock.set(clock.seconds() + days * kDay);
    realm.arrive(player());
    return player().newId() - before - 1;
  };
  // However long he stays away, no more than seven nights are paid. After a jump back of thirty
  // days the nights are paid anew, but after a step back of one day the night already paid stays
  // paid.
  EXPECT_EQ(nightsAfter(30), 7);
  EXPECT_EQ(nightsAfter(-30), 0);
  EXPECT_EQ(nightsAfter(1), 1) << "the clock was set back";
  EXPECT_EQ(nightsAfter(1), 1);
  EXPECT_EQ(nightsAfter(-1), 0);
  EXPECT_EQ(nightsAfter(1), 0) << "this one is paid";

  for (int attacks = 0; attacks < 10; ++attacks) realm.hurry();
  EXPECT_EQ(place(), 4801) << "those below are weaker";
  server::playUpTo(player(), 1);
  for (int attacks = 0; attacks < 10; ++attacks) realm.hurry();
  EXPECT_NE(place(), 4801);
  EXPECT_EQ(server::arenaPlacesOf(player()).best, 4801);
}

// He has what those have who stand around him.
TEST_F(ArenaServerTest, AboutEverySecondAttackOfAnEqualTakesAPlace) {
  constexpr int kAttacks = 80, kLast = 2960, kStep = 60;
  constexpr int64_t kEqual = 2940;
  int lost = 0;
  for (int i = 0; i < kAttacks; ++i) {
    server::playUpTo(player(), 90);
    // From 5001 it takes 35 wins of 60 places each to come to 2901, as 34 end at 2961, just short
    // of kLast. Later rounds make up for what an attack has cost.
    while (place() == 0 || place() > kLast) {
      vigor(2);
      ASSERT_EQ(fight((place() == 0 ? 5001 : place()) - kStep), OR_Succeed);
    }
    // This has to wait until the climb is over, which he does with the strength of level 90. The
    // four neighbours take turns.
    become(*realm.find(kEqual + i % 4));
    const int32_t before = place();
    realm.hurry();
    lost += place() != before;
  }
  // That is 25 to 55 lost places of 80.
  EXPECT_GT(lost, kAttacks * 0.3);
  EXPECT_LT(lost, kAttacks * 0.7);
}

}  // namespace

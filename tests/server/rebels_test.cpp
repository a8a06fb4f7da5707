// Rebels on the local server: who finds them, what a fight takes and brings, and how a day ends.
#include "server/features/challenges/rebels.h"

#include "challenges/rebels/rebel_rules.h"
#include "support/realm_test.h"
#include "tables/base/sc_pool.h"
#include "tables/challenges/exploit_award.h"

namespace {

using Command = SocketCommand;
// This is 10:00 UTC, so it is 18:00 at UTC+8. Three hours later it is still the same day there,
// and ten hours later it is the next.
constexpr int kEvening = 1'700'042'400;  // 18:00
constexpr int kMinute = 60, kDay = 24 * 3600;
constexpr int64_t kNobody = 77;

struct ServerRebelsTest : test::RealmTest {
  ServerRebelsTest() {
    clock.set(kEvening);
    reachLevel(60);
  }
  // Sets the clock and then lets the realm act on it once, however long the step is.
  void pass(int seconds) {
    clock.set(clock.seconds() + seconds);
    realm.passTime();
  }
  // He begins to look, and comes upon one later.
  void find() {
    // Both calls are needed: the first only starts the search, and the one 15 minutes later can
    // find an army.
    server::lookForRebels(player());
    pass(15 * kMinute);
    server::lookForRebels(player());
  }
  // The finder tells whose army is meant, which may be the player's own or that of a friend.
  int32_t attack(int64_t finder, bool isAllOut = false) {
    return ask(ChatSocketCommand::CR_CrusadeRebel, player().id, finder,
               static_cast<uint8_t>(isAllOut));
  }
  int32_t takeAward(int idx) {
    return ask(Command::CS_CrusadeRebelExploitAward, static_cast<uint8_t>(idx));
  }
  // Hides the method of the same name in RealmTest, which counts goods and is therefore called
  // with its class name below.
  int have(EM_UserAttr money) { return player().attribute(money); }
};

TEST_F(ServerRebelsTest, AFightTakesTokensAndBringsFeats) {
  reachLevel(19);
  find();
  EXPECT_EQ(attack(player().id), eOR_OutOfTimeRange) << "he is not far enough to find any";
  reachLevel(60);
  find();
  const int tokens = have(eUserAttr_CrusadeToken);
  EXPECT_EQ(attack(player().id), OR_Succeed);
  EXPECT_EQ(have(eUserAttr_CrusadeToken), tokens - 1);
  EXPECT_EQ(attack(player().id, true), OR_Succeed);
  // A plain attack takes 1 token and an all-out one 2, so 3 are gone after both.
  EXPECT_EQ(have(eUserAttr_CrusadeToken), tokens - 3);
  // One token would do for a plain attack, but not for the 2 of an all-out one.
  player().attribute(eUserAttr_CrusadeToken, 1);
  EXPECT_EQ(attack(player().id, true), eOR_ResLimit);
  EXPECT_EQ(attack(kNobody), eOR_OutOfTimeRange);
  pass(3 * 3600);
  EXPECT_EQ(attack(player().id), eOR_OutOfTimeRange) << "it has fled";
}

TEST_F(ServerRebelsTest, ArmiesAreFoundAndFleeThoughTheClockWasSetBack) {
  pass(30 * kDay);
  find();
  // The army was found at a time that now lies a month ahead. It must neither be lost nor stay for
  // that month, but flee within hours as usual.
  pass(-30 * kDay);
  EXPECT_EQ(attack(player().id), OR_Succeed);
  pass(3 * 3600);
  EXPECT_EQ(attack(player().id), eOR_OutOfTimeRange) << "it has fled";
  // The search also has to begin again, though the last one was noted before the clock went back.
  find();
  EXPECT_EQ(attack(player().id), OR_Succeed);
}

// With the others, who come once he has shared it.
TEST_F(ServerRebelsTest, OthersHelpToBeatWhatIsShared) {
  EXPECT_EQ(ask(Command::CS_CrusadeRebelShare, 0), eOR_ParamErr) << "there is nothing to share";
  find();
  pass(30 * kMinute);
  EXPECT_EQ(attack(player().id), OR_Succeed) << "nobody else knows of it";
  EXPECT_EQ(ask(Command::CS_CrusadeRebelShare, 0), OR_Succeed);
  // In steps of a minute, so that the realm gets 25 turns in which others can attack.
  for (int minute = 0; minute < 25; ++minute) pass(kMinute);
  EXPECT_EQ(attack(player().id), eOR_OutOfTimeRange) << "they have beaten it";
}

TEST_F(ServerRebelsTest, OthersHelpAlsoWhileNobodyPlays) {
  find();
  EXPECT_EQ(attack(player().id), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_CrusadeRebelShare, 0), OR_Succeed);
  // One single leap, longer than the three hours after which an army has fled elsewhere. The
  // attacks of the others must be worked out in their order within it.
  pass(10 * 3600);
  EXPECT_EQ(timesOf(player(), server::Deed::RebelBeaten), 1) << "it has not got away";
}

TEST_F(ServerRebelsTest, AnArmyOfAFriendStaysUntilItIsBeaten) {
  constexpr int64_t kFriend = 21;  // whose level is the closest
  // Asked for before the attack, so that the army of the friend is there to be fought.
  ask(ChatSocketCommand::CR_CrusadeRebelList);
  EXPECT_EQ(attack(kFriend), OR_Succeed);
  pass(41 * kMinute);  // by when the others would find another one
  ask(ChatSocketCommand::CR_CrusadeRebelList);
  for (int minute = 0; minute < 25; ++minute) pass(kMinute);
  // Counted once, although another army may have been found in the meantime.
  EXPECT_EQ(timesOf(player(), server::Deed::RebelBeaten), 1) << "he has helped with that one";
}

TEST_F(ServerRebelsTest, ExploitsOfADayBringAwardsOnce) {
  EXPECT_EQ(takeAward(0), eOR_ParamErr);
  realm.isRich = true;
  realm.furnish(player());
  player().attribute(eUserAttr_CrusadeToken, 1000);
  find();
  // It ends when an attack is refused, or after 100 fights. Those take at most 200 of the 1000
  // tokens, so the tokens do not run out.
  for (int fight = 0; fight < 100 && attack(player().id, true) == OR_Succeed;) ++fight;
  const ExploitAwardDT& first = *RebelRules::f_GetExploitAwards(player().level()).front();
  // If the first award were something else, the comparison of feats below would mean nothing, so
  // the test stops here.
  ASSERT_EQ(first.iAward, eUserAttr_BattleFeat);
  const int feats = have(eUserAttr_BattleFeat);
  // Awards are numbered from 1, so this is the front of the list, and the second one has the index
  // 1.
  EXPECT_EQ(takeAward(1), OR_Succeed);
  EXPECT_EQ(have(eUserAttr_BattleFeat), feats + first.iNum);
  EXPECT_EQ(takeAward(1), eOR_ParamErr);
  EXPECT_EQ(takeAward(99), eOR_ParamErr);
  const ExploitAwardDT& second = *RebelRules::f_GetExploitAwards(player().level())[1];
  ASSERT_EQ(second.iAwardType, static_cast<int>(EM_ResourceType::Good));
  // Read before the day ends, because passTime then sends the awards that were not taken to the
  // award centre.
  const int before = RealmTest::have(second.iAward);
  pass(kDay);
  EXPECT_EQ(takeAward(0), eOR_ParamErr) << "they begin anew";
  emptyAwardCentre();
  // At least, since the award centre may hold the same goods for other reasons.
  EXPECT_GE(RealmTest::have(second.iAward), before + second.iNum)
      << "what he left lies in the award centre";
}

TEST_F(ServerRebelsTest, AwardsOfANewLevelArePaidOnceWithThoseBefore) {
  realm.isRich = true;
  realm.furnish(player());
  // Set after furnishing, so that he surely stands at the level whose awards are read below.
  reachLevel(60);
  player().attribute(eUserAttr_CrusadeToken, 1000);
  find();
  for (int fight = 0; fight < 100 && attack(player().id, true) == OR_Succeed;) ++fight;
  const ExploitAwardDT& second = *RebelRules::f_GetExploitAwards(60)[1];
  const int before = RealmTest::have(second.iAward);
  while (player().level() < 61) give(EM_ResourceType::Money, eUserAttr_Exp, 1000);
  // Reaching level 61 has closed the list of level 60, so nothing is left to take by hand, and its
  // awards come through the award centre.
  EXPECT_EQ(takeAward(0), eOR_ParamErr);
  emptyAwardCentre();
  EXPECT_GE(RealmTest::have(second.iAward), before + second.iNum);
}

}  // namespace

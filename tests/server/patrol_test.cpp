// Patrols on the local server: who may go where, what it takes, and what it brings.
#include "challenges/patrol/patrol_pool.h"
#include "net/messages/battle.h"
#include "server/people/friends.h"
#include "support/realm_test.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

constexpr int kEightHours = 12, kForVip = 31;  // kinds of patrols
constexpr int kHour = 3600;

// Each test begins with a furnished player and two different heroes, the last two that he owns, so
// that one can be away while the other is free.
struct PatrolRealmTest : test::RealmTest {
  int64_t now = 1'770'000'000;
  int hero = 0, other = 0;

  PatrolRealmTest() {
    clock.set(now);
    realm.isRich = true;
    // This must come before the heroes are read. With fewer than two of them, at() throws and the
    // test fails here.
    realm.furnish(player());
    const std::vector<SC_CardInit> heroes = player().all<SC_CardInit>();
    hero = heroes.at(heroes.size() - 1).tempId;
    other = heroes.at(heroes.size() - 2).tempId;
  }
  // Moves only the clock and does not call passTime, so the server has to work out what is due
  // when it is next asked. Negative hours set the clock back.
  void pass(int hours) { clock.set(clock.seconds() + hours * kHour); }
  int own(EM_UserAttr money) { return player().attribute(money); }
  // Counts the fragments of the patrolling hero only, and gives 0 when there is no record of them
  // yet.
  int fragments() {
    for (const SC_CardFragmentInfo& kept : player().all<SC_CardFragmentInfo>())
      if (kept.tempId == hero) return kept.iNum;
    return 0;
  }
  int32_t conquer(int land) { return ask(Command::CS_PatrolChallenge, land); }
  int32_t send(int land, int who, int type = kEightHours) {
    return ask(Command::CS_PatrolBegin, land, who, type);
  }
  int32_t collect(int land) { return ask(Command::CS_PatrolAward, land); }
};

TEST_F(PatrolRealmTest, AHeroPatrolsAConqueredLandAndBringsWhatHeFound) {
  // Lands are won in order: the second is refused until the first is his, and nobody can be sent
  // to a land that is not.
  EXPECT_EQ(conquer(2), eOR_ParamErr);
  EXPECT_EQ(send(1, hero), eOR_ParamErr);
  EXPECT_EQ(conquer(1), OR_Succeed);
  EXPECT_EQ(conquer(1), eOR_ParamErr) << "it is his";
  EXPECT_EQ(conquer(2), OR_Succeed);

  EXPECT_EQ(send(1, 999), eOR_CardError);
  player().attribute(eUserAttr_Vip, 0);
  EXPECT_EQ(send(1, hero, kForVip), eOR_VipLimit);
  // Read after the refused attempts, so the difference of 10 is the price of this one patrol.
  const int vigour = own(eUserAttr_Vigor), before = fragments();
  EXPECT_EQ(send(1, hero), OR_Succeed);
  EXPECT_EQ(own(eUserAttr_Vigor), vigour - 10);
  EXPECT_EQ(send(2, hero), eOR_CardError) << "he is away";
  // The other hero is free, but the land already has its patrol.
  EXPECT_EQ(send(1, other), eOR_ParamErr);
  // Seven hours are refused and the eighth is enough, which pins the length of the patrol from
  // both sides.
  pass(7);
  EXPECT_EQ(collect(1), eOR_ParamErr);
  pass(1);
  const int money = own(eUserAttr_Money);
  EXPECT_EQ(collect(1), OR_Succeed);
  EXPECT_GT(own(eUserAttr_Money), money);
  EXPECT_GE(fragments(), before + 2);
  EXPECT_LE(fragments(), before + 4);
  EXPECT_EQ(collect(1), eOR_ParamErr);
}

TEST_F(PatrolRealmTest, AHeroComesBackThoughTheClockWasSetBack) {
  conquer(1);
  pass(30 * 24);
  EXPECT_EQ(send(1, hero), OR_Succeed);
  pass(4);
  // Asked before and after the jump, so that the server sees the clock at both times and can keep
  // the four hours that have passed.
  ask(Command::CS_PatrolInit, int64_t{0});
  pass(-30 * 24);
  ask(Command::CS_PatrolInit, int64_t{0});
  // 4 hours before the jump and 3 after it make 7, one too few; the next hour completes the 8.
  pass(3);
  EXPECT_EQ(collect(1), eOR_ParamErr);
  pass(1);
  EXPECT_EQ(collect(1), OR_Succeed);
}

// The upgrade is refused after 0, 8 and 16 hours of patrols and granted after 24, for 100 ingots.
// Those hours do not reach for the next one.
TEST_F(PatrolRealmTest, SkillsTakeHoursAndIngots) {
  conquer(1);
  const auto upgrade = [&] { return ask(Command::CS_PatrolUpgrade, 1); };
  for (int patrol = 0; patrol < 3; ++patrol) {
    EXPECT_EQ(upgrade(), eOR_ParamErr);
    EXPECT_EQ(send(1, hero), OR_Succeed);
    pass(8);
    collect(1);
  }
  const int sycee = own(eUserAttr_Sycee);
  EXPECT_EQ(upgrade(), OR_Succeed);
  EXPECT_EQ(own(eUserAttr_Sycee), sycee - 100);
  EXPECT_EQ(upgrade(), eOR_ParamErr);
}

// At any time there is a friend who needs help, and each riot is calmed once.
TEST_F(PatrolRealmTest, FriendsNeedHelp) {
  constexpr int kLands = 6;
  const int thanks = readAwards(PatrolPool::kPacifyAward).at(0).mResourceNum;
  EXPECT_EQ(ask(Command::CS_PatrolInit, int64_t{1}), eOR_UserNotFound) << "he is no friend";
  for (int half = 0; half < 4; ++half) {
    // Tries every land of every friend and counts the successes; refusals are expected, since not
    // every land has a riot.
    const auto help = [&] {
      int times = 0;
      for (const int64_t id : server::Relations().friends)
        for (int land = 1; land <= kLands; ++land)
          times += ask(Command::CS_PatrolPacify, id, land) == OR_Succeed;
      return times;
    };
    const int sycee = own(eUserAttr_Sycee), times = help();
    EXPECT_GT(times, 0);
    EXPECT_EQ(own(eUserAttr_Sycee), sycee + times * thanks);
    // A second walk finds nothing, so the command for all at once is refused too, until 12 hours
    // later there are new riots.
    EXPECT_EQ(help(), 0);
    EXPECT_EQ(ask(Command::CS_PatrolPacifyOnekey), eOR_ParamErr);
    pass(12);
    const int calmed = timesOf(player(), server::Deed::RiotCalmed);
    EXPECT_EQ(ask(Command::CS_PatrolPacifyOnekey), OR_Succeed);
    EXPECT_GT(timesOf(player(), server::Deed::RiotCalmed), calmed) << "tasks ask for them";
    pass(12);
  }
}

// He is another player, and may be away.
TEST_F(PatrolRealmTest, AFriendCalmsNothingByHimself) {
  const int64_t dragon = realm.addPlayer("dragon").id;
  // Replaces the whole list, so that the only friend is a player added here, for whom nobody acts.
  player().state<server::Relations>().friends = {dragon};
  conquer(1);
  for (int patrol = 0; patrol < 10; ++patrol) {
    // Exactly the price of a patrol: sending the hero leaves 0, and vigour from a riot calmed by
    // the friend would show below.
    player().attribute(eUserAttr_Vigor, 10);
    EXPECT_EQ(send(1, hero), OR_Succeed);
    pass(8);
    collect(1);
    EXPECT_EQ(own(eUserAttr_Vigor), 0);
  }
}

}  // namespace

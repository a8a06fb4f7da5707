// Legions on the local server: who gets in, who may do what there, and what it brings.
#include "server/people/legions.h"

#include "legion/battle/legion_battle_rules.h"
#include "legion/legion_tool.h"
#include "legion/offering/legion_boxes.h"
#include "net/messages/legion.h"
#include "playerdata/privileges.h"
#include "server/features/legion/battle.h"
#include "server/people/daily_player.h"
#include "server/people/others.h"
#include "support/realm_test.h"

namespace {

using server::Legion;
using Command = LegionSocketCmd;

constexpr int64_t kStrongest = 1, kWeakest = 12, kWithoutChief = 10;
constexpr int kMinute = 60, kDay = 24 * 3600;

struct LegionRealmTest : test::RealmTest {
  LegionRealmTest() {
    clock.set(1'770'000'000);
    reachLevel(30);
  }
  void pass(int seconds) { clock.set(clock.seconds() + seconds); }
  std::map<int64_t, Legion>& legions() { return realm.state<server::Legions>().byId; }
  // Null while the player is in no legion. It points into the realm's own data, so writing through
  // it changes the legion at once.
  Legion* own() { return server::legionOf(player()); }
  int have(EM_UserAttr money) { return player().attribute(money); }
  // hurry() makes the pending answer come. A failed ASSERT here leaves this helper but not the
  // test that called it.
  void join(int64_t legion) {
    EXPECT_EQ(ask(Command::CS_LegionApply, legion), OR_Succeed);
    realm.hurry();
    ASSERT_TRUE(own());
  }
  int32_t found(std::string_view name) {
    return ask(Command::CS_LegionFound, uint8_t{201}, uint8_t{0}, FixedField{name, 20});
  }
  // Founding costs 50,000 sycee, so as much is left of the 100,000. The VIP experience is just
  // what the required level takes.
  void becomeFounder() {
    player().attribute(eUserAttr_Vip, f_GetVipNeedExp(LegionConst::LEGION_CREATE_VIPLV));
    player().attribute(eUserAttr_Sycee, 100'000);
    ASSERT_EQ(found("青龙会"), OR_Succeed);
  }
};

TEST_F(LegionRealmTest, ADozenAreThereFromTheStart) {
  std::set<int64_t> members;
  std::size_t count = 0;
  for (const auto& [id, legion] : legions()) {
    // Sizes are summed while ids go into a set, which drops duplicates. Were one person in two
    // legions, the set would end up smaller than the sum.
    count += legion.members.size();
    members.insert(legion.members.begin(), legion.members.end());
    EXPECT_GE(legion.members.size(), 22U);
    EXPECT_FALSE(legion.isFull()) << legion.name;
    EXPECT_GT(server::powerOf(realm, legion), 0);
    EXPECT_LE(std::ssize(legion.manifesto), LegionConst::LEGION_MANIFESTO_BYTE_LIMIT);
    EXPECT_LE(std::ssize(legion.notice), LegionConst::LEGION_NOTICE_BYTE_LIMIT);
  }
  EXPECT_EQ(legions().size(), 12U);
  EXPECT_EQ(members.size(), count) << "nobody is in two";
  EXPECT_GT(server::powerOf(realm, legions()[kStrongest]),
            server::powerOf(realm, legions()[kWeakest]));
  const auto search = [&](std::string_view name) {
    return ask(Command::CR_LegionSearchByName, FixedField{name, LegionConst::LEGION_NAME_BYTE_NUM});
  };
  EXPECT_EQ(search("江東"), OR_Succeed) << "that is how others read it";
  EXPECT_EQ(search("江南"), eOR_LegionNotFound);
}

TEST_F(LegionRealmTest, AChiefLetsInWhoIsStrongEnough) {
  EXPECT_EQ(ask(Command::CS_LegionApply, kStrongest), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LegionApply, kStrongest), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionApply, int64_t{99}), eOR_LegionNotFound);
  realm.hurry();
  EXPECT_FALSE(own());
  EXPECT_FALSE(legions()[kStrongest].applicants.contains(player().id));

  // Five requests may be open at a time, so the sixth is refused; withdrawing one makes room for
  // the weakest legion.
  for (int64_t id = 2; id <= 6; ++id) EXPECT_EQ(ask(Command::CS_LegionApply, id), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LegionApply, kWeakest), eOR_LegionNoMoreApply);
  EXPECT_EQ(ask(Command::CS_LegionDisapply, int64_t{2}), OR_Succeed);
  join(kWeakest);
  for (const auto& [id, legion] : legions())
    EXPECT_FALSE(legion.applicants.contains(player().id)) << "he asks nobody any more";

  EXPECT_EQ(ask(Command::CS_LegionApply, int64_t{2}), eOR_LegionAlreadyIn);
  EXPECT_EQ(ask(Command::CS_LegionQuit), OR_Succeed);
  pass(kDay - kMinute);
  EXPECT_EQ(ask(Command::CS_LegionApply, kWeakest), eOR_LegionApplyOvertime);
  pass(kMinute + 1);
  EXPECT_EQ(ask(Command::CS_LegionApply, kWeakest), OR_Succeed);

  // Half of it happens while the clock is ahead.
  pass(30 * kDay);
  realm.hurry();
  // He leaves while the clock is 30 days ahead, so the time of leaving lies in the future once the
  // clock goes back. After arrive() a day and a second must be enough, and not 31 days.
  EXPECT_EQ(ask(Command::CS_LegionQuit), OR_Succeed);
  pass(-30 * kDay);
  realm.arrive(player());
  pass(kDay + 1);
  EXPECT_EQ(ask(Command::CS_LegionApply, kWeakest), OR_Succeed);
}

TEST_F(LegionRealmTest, AFounderRunsHisLegion) {
  EXPECT_EQ(found("青龙会"), eOR_VipLimit);
  becomeFounder();
  EXPECT_EQ(have(eUserAttr_Sycee), 50'000);
  realm.hurry();
  // A copy, since the answers change the set in the legion while the loop runs; it also supplies
  // the ids used further down.
  const std::set<int64_t> strangers = own()->applicants;
  ASSERT_EQ(strangers.size(), 3U);
  for (const int64_t id : strangers)
    EXPECT_EQ(ask(Command::CS_LegionRespond, id, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(own()->members.size(), 4U);

  const int64_t first = *strangers.begin(), last = *strangers.rbegin();
  EXPECT_EQ(ask(Command::CS_LegionAppoint, first), OR_Succeed);
  EXPECT_EQ(server::postOf(*own(), first), eLegion_Deputy);
  EXPECT_EQ(ask(Command::CS_LegionAppoint, first), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionDismiss, last), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionKickout, first), OR_Succeed);
  EXPECT_TRUE(own()->deputies.empty());
  EXPECT_EQ(ask(Command::CS_Notice, FixedField{"明日#开战", 80}), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_Notice, FixedField{"明日开战", 80}), OR_Succeed);
  EXPECT_EQ(own()->notice, "明日开战");
  EXPECT_EQ(ask(Command::CS_LegionUpLevel, 1), eOR_LegionExpLimit);
  own()->exp = 8000;
  EXPECT_EQ(ask(Command::CS_LegionUpLevel, 1), OR_Succeed);
  EXPECT_EQ(own()->level, 2);

  EXPECT_EQ(ask(Command::CS_LegionQuit), eOR_LegionRankLimit);
  // A chief cannot leave, but he can hand over his post. After that he has no right to dissolve
  // the legion either.
  EXPECT_EQ(ask(Command::CS_LegionHandover, last), OR_Succeed);
  EXPECT_EQ(own()->chief(), last);
  EXPECT_EQ(ask(Command::CS_LegionDissolve), eOR_LegionRankLimit);
}

// He looks in twice a day, lets in who asks, offers, opens the first skills, and raises its level
// as soon as he can.
TEST_F(LegionRealmTest, AFoundedLegionFightsOthersWithinTwoWeeks) {
  constexpr int kDays = 14, kVisits = 20, kMinutes = 3;
  becomeFounder();
  for (int day = 1; day <= kDays; ++day) {
    for (const int hour : {12, 20}) {
      // Counted from the beginning of the day, so the hour does not depend on how long the earlier
      // visits took. Twenty visits three minutes apart make the stay last an hour, for instance
      // from 12:00 to 13:00.
      clock.set(server::Clock::beginOf(clock.day()) + hour * 3600);
      player().attribute(eUserAttr_Sycee, 1000);
      ask(Command::CS_LegionSacrifice, uint8_t{2});
      for (int visit = 0; visit < kVisits; ++visit) {
        pass(kMinutes * kMinute);
        realm.passTime();
        ask(Command::CS_LegionInit, 1);
        // The results of these requests are ignored: until there is enough for a skill or a level
        // they are refused, and the next visit tries again. The applicants are copied because
        // answering changes the set.
        for (const int64_t id : std::set<int64_t>(own()->applicants))
          ask(Command::CS_LegionRespond, id, uint8_t{1});
        for (const uint8_t skill : {1, 2}) ask(Command::CS_LegionSkillOpen, skill);
        ask(Command::CS_LegionUpLevel, 1);
      }
    }
    clock.set(server::Clock::beginOf(clock.day() + 1));
  }
  EXPECT_GE(own()->level, LegionBattleRules::kLevel);
  EXPECT_GE(own()->members.size(), LegionBattleRules::kMembers);
}

TEST_F(LegionRealmTest, WhoWaitsForAFullLegionHearsOfIt) {
  becomeFounder();
  for (int time = 0; time < 3; ++time) realm.hurry();
  ASSERT_GT(own()->applicants.size(), 1U);
  // Made-up ids fill the legion up to one place below its limit. The one applicant let in then
  // takes the last place, and the others who wait are dropped.
  for (int64_t id = 4000; std::ssize(own()->members) < LegionTool::f_GetMemberLimit(1) - 1; ++id)
    own()->members.push_back(id);
  EXPECT_EQ(ask(Command::CS_LegionRespond, *own()->applicants.begin(), uint8_t{1}), OR_Succeed);
  EXPECT_TRUE(own()->applicants.empty());
}

// Also as their levels rise.
TEST_F(LegionRealmTest, MembersBringTheLastChestEachDay) {
  constexpr int kLevels = 3;
  player().attribute(eUserAttr_Money, 2'000'000);
  for (auto& [id, legion] : legions()) {
    // He is put straight into the member list, without a request or a wait, and taken out again at
    // the end of the round, so he is in one legion at a time.
    legion.members.push_back(player().id);
    for (int rise = 0; rise <= kLevels; ++rise) {
      pass(kDay);
      EXPECT_EQ(ask(Command::CS_LegionInit, 1), OR_Succeed);
      EXPECT_EQ(ask(Command::CS_LegionSacrifice, uint8_t{1}), OR_Succeed);
      realm.hurry();
      EXPECT_EQ(legion.lastDay.progress, f_GetLegionBoxes(legion.level).iMax)
          << legion.name << ", level " << int{legion.level};
      // Brings the experience up to what the next level needs, so that the legion can rise before
      // the following check; a legion that has more keeps it.
      legion.exp = std::max(legion.exp, LegionTool::f_GetLvUpExpValue(legion.level));
    }
    std::erase(legion.members, player().id);
  }
}

TEST_F(LegionRealmTest, AChiefWhoHasGoneLosesHisPost) {
  // The impeachment costs 500, so 100 are left of these 600.
  player().attribute(eUserAttr_Sycee, 600);
  join(kWeakest);
  EXPECT_EQ(ask(Command::CS_LegionImpeach), eOR_LegionImpeachErr);
  ask(Command::CS_LegionQuit);
  pass(kDay + 1);
  join(kWithoutChief);
  EXPECT_EQ(own()->chief(), server::kMissing);
  EXPECT_EQ(ask(Command::CS_LegionImpeach), OR_Succeed);
  EXPECT_EQ(own()->chief(), player().id);
  EXPECT_EQ(have(eUserAttr_Sycee), 100);
  realm.hurry();
  EXPECT_FALSE(own()->applicants.empty()) << "strangers come to every player who leads one";
}

TEST_F(LegionRealmTest, OfferingsOpenChestsForAll) {
  join(kWeakest);
  player().attribute(eUserAttr_Money, 20'000);
  const auto offer = [&] { return ask(Command::CS_LegionSacrifice, uint8_t{1}); };
  const auto open = [&](int box) {
    return ask(Command::CS_LegionSacrificeAward, static_cast<uint8_t>(box));
  };
  EXPECT_EQ(offer(), OR_Succeed);
  EXPECT_EQ(offer(), eOR_TimesLimit);
  EXPECT_EQ(have(eUserAttr_LegionContribution), 50);
  EXPECT_EQ(open(4), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionInit, 1), OR_Succeed);
  // The others make their offerings now, and the progress stops at 50, where the last chest of
  // this level is. The fourth chest, refused a moment ago, can then be opened once.
  realm.hurry();
  EXPECT_EQ(own()->lastDay.progress, 50) << "and not more";
  EXPECT_EQ(open(4), OR_Succeed);
  EXPECT_EQ(open(4), eOR_TimesLimit);
  server::raiseLevel(realm, *own());
  EXPECT_EQ(own()->lastDay.progress, 60) << "as far as the new level's last chest";
  // The clock goes ahead and comes back to the same time of the same day. The first chest, not
  // opened so far, must still be there, although the legion was asked for in between.
  pass(30 * kDay);
  EXPECT_EQ(ask(Command::CS_LegionInit, 1), OR_Succeed);
  pass(-30 * kDay);  // who was only ahead finds the chests again
  EXPECT_EQ(open(1), OR_Succeed);
  EXPECT_EQ(have(eUserAttr_Money), 30'000);
  EXPECT_EQ(open(5), eOR_ParamErr);

  pass(kDay);
  EXPECT_EQ(open(1), eOR_ParamErr);
  EXPECT_EQ(offer(), OR_Succeed);
}

TEST_F(LegionRealmTest, SkillsAreLearnedAsFarAsTheLegionAllows) {
  join(kWeakest);
  player().attribute(eUserAttr_LegionContribution, 110);
  const auto learn = [&](int skill) {
    return ask(Command::CS_LegionSkillUp, static_cast<uint8_t>(skill));
  };
  EXPECT_EQ(learn(1), OR_Succeed);
  EXPECT_EQ(learn(1), OR_Succeed);
  // Two levels cost 100 of the 110. After that the first skill is refused for the legion's limit,
  // and the second for the 10 that are left.
  EXPECT_EQ(have(eUserAttr_LegionContribution), 10);
  EXPECT_EQ(learn(1), eOR_ParamErr) << "the legion allows two levels";
  EXPECT_EQ(learn(2), eOR_LegionContriLimit);
  EXPECT_EQ(learn(3), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionSkillOpen, uint8_t{1}), eOR_LegionRankLimit);
  EXPECT_EQ(player().find<SC_LegionPersionSkillInfo>(1)->lv, 2);
}

TEST_F(LegionRealmTest, TheNinthSkillAddsToWhatFightsTeach) {
  const auto experience = [&] { return player().all<SC_CardInit>().front().uExp; };
  const auto before = experience();
  player().put(SC_LegionPersionSkillInfo{.skillId = 9, .lv = 10});  // five in a hundred
  // Level 10 adds five in a hundred, so 100 become 105.
  player().give(EM_ResourceType::Money, eUserAttr_Exp, 100);
  EXPECT_EQ(experience(), before + 105);
}

// However strong the others are: one star is within his reach, three seldom are. No battle is
// decided before it begins.
TEST_F(LegionRealmTest, AnOrdinaryMemberWinsStars) {
  constexpr int kBattles = 20, kGate = eLegionGate_Right, kForLoss = 30;
  constexpr int kForDefeat = 150, kForVictory = 300;  // of the whole legion
  constexpr int64_t kFitting = 8;
  server::playUpTo(player(), 28);
  join(kFitting);
  pass(7 * kDay);
  const auto wins = [&](uint8_t defender, uint8_t stars) {
    const int before = have(eUserAttr_LegionContribution);
    EXPECT_EQ(ask(SocketCommand::CS_LegionBattleChallenge, kGate, defender, stars), OR_Succeed);
    // The request succeeds whether the fight is won or lost. The contribution tells which: a
    // defeat brings no more than 30, so a larger gain means a victory.
    return have(eUserAttr_LegionContribution) - before > kForLoss;
  };
  int one = 0, three = 0;
  for (int i = 0; i < kBattles; ++i) {
    const auto battle = LegionBattleRules::f_GetWindow(clock.seconds());
    clock.set(battle.begin + 60);
    one += wins(0, 1);
    three += wins(1, 3);
    // A minute after the end, so that the following call to f_GetWindow gives the next battle and
    // not this one again.
    clock.set(battle.end + 60);
  }
  // Of 20 fights more than 12 must be won for one star, and fewer than 12 for three.
  EXPECT_GT(one, kBattles * 0.6);
  EXPECT_LT(three, kBattles * 0.6);

  realm.arrive(player());
  const int before = have(eUserAttr_LegionContribution);
  emptyAwardCentre();
  const int paid = have(eUserAttr_LegionContribution) - before;
  // 20 defeats would pay 3000 and 20 victories 6000. A sum strictly between them means that the
  // legion won some battles and lost some.
  EXPECT_GT(paid, kBattles * kForDefeat);
  EXPECT_LT(paid, kBattles * kForVictory);
}

TEST_F(LegionRealmTest, WhoeverFoundsALegionGetsAnEnemyForIt) {
  becomeFounder();
  own()->level = LegionBattleRules::kLevel;
  for (const int64_t member : legions()[kWeakest].members) own()->members.push_back(member);
  EXPECT_EQ(ask(SocketCommand::CS_LegionBattleApply), OR_Succeed);
  clock.set(LegionBattleRules::f_GetWindow(clock.seconds()).begin + kMinute);
  EXPECT_TRUE(server::isAtWar(realm, *own()));
}

// Its chief signs it up, or else a deputy in the last hour.
TEST_F(LegionRealmTest, NobodyDissolvesALegionThatFights) {
  constexpr int kHour = 3600;
  const auto dissolve = [&] { return ask(Command::CS_LegionDissolve); };
  join(7);
  std::vector<int64_t> members = own()->members;
  // The first in the list is the chief. The player has come last, so the exchange puts him in
  // charge.
  std::swap(members.front(), members.back());
  for (const bool signsUp : {true, false}) {
    own()->members = members;
    const auto battle = LegionBattleRules::f_GetWindow(clock.seconds());
    const auto signUp = [&](int32_t before) {
      clock.set(static_cast<int32_t>(battle.begin) - before);
      return ask(SocketCommand::CS_LegionBattleApply);
    };
    if (signsUp) {
      EXPECT_EQ(signUp(2 * kHour), OR_Succeed);
    }
    // Refused in both rounds: in the first he has signed up already, in the second a deputy has
    // done it, since the last hour has begun.
    EXPECT_EQ(signUp(kHour / 2), eOR_TimesLimit);
    clock.set(static_cast<int32_t>(battle.begin) + kMinute);
    realm.passTime();
    // Cut down to the number at which dissolving is allowed, so that the battle is the one reason
    // left for the refusal. The chief is first and stays in.
    own()->members.resize(LegionConst::LEGION_DISSOLVE_MEMBER_LIMIT);
    EXPECT_EQ(dissolve(), eOR_LegionInBattle);
    clock.set(static_cast<int32_t>(battle.end) + kMinute);
  }
  EXPECT_EQ(dissolve(), OR_Succeed);
}

// Who never plays while they take place is paid for the last one that he has missed.
TEST_F(LegionRealmTest, MembersArePaidForBattlesWhileTheyWereAway) {
  namespace Rules = LegionBattleRules;
  // Awards take their ids from the same counter as newId(), so the gap between two calls tells how
  // many were added. If before is 10 and one award takes 11, the second call gives 12, and 12 - 10
  // - 1 = 1.
  const auto awardsAfter = [&](int64_t time) {
    const int64_t before = player().newId();
    clock.set(time);
    realm.passTime();
    realm.arrive(player());
    return player().newId() - before - 1;
  };
  const auto endOfNext = [&] { return Rules::f_GetWindow(clock.seconds()).end; };
  clock.set(endOfNext() + kMinute);
  realm.arrive(player());
  join(7);
  EXPECT_EQ(awardsAfter(clock.seconds() + kMinute), 0) << "a new realm has missed none";
  const int64_t first = endOfNext() + kMinute;
  EXPECT_EQ(awardsAfter(first), 1);
  EXPECT_EQ(awardsAfter(first + kMinute), 0);
  EXPECT_EQ(awardsAfter(first + 30 * kDay), 1) << "only the last one";
  EXPECT_EQ(awardsAfter(first + 2 * kMinute), 0);
  EXPECT_EQ(awardsAfter(endOfNext() + kMinute), 1) << "also after the clock was set back";
  const Rules::Window last = Rules::f_GetLastWindow(clock.seconds());
  // The clock goes back to before a battle that has been paid for. Passing its end a second time
  // must not pay again.
  EXPECT_EQ(awardsAfter(last.begin - kMinute), 0);
  EXPECT_EQ(awardsAfter(last.end + kMinute), 0) << "it was held before the clock was set back";

  ask(Command::CS_LegionQuit);
  const auto next = Rules::f_GetWindow(clock.seconds());
  clock.set(next.begin + kMinute);
  realm.passTime();
  join(7);
  EXPECT_EQ(awardsAfter(next.end + kMinute), 0) << "he came when it had begun";

  // He leads it now without deputies, and does not sign up; then he does.
  std::swap(own()->members.front(), own()->members.back());
  own()->deputies.clear();
  EXPECT_EQ(awardsAfter(endOfNext() + kMinute), 0);
  EXPECT_EQ(ask(SocketCommand::CS_LegionBattleApply), OR_Succeed);
  EXPECT_EQ(awardsAfter(endOfNext() + kMinute), 1);
  EXPECT_EQ(ask(SocketCommand::CS_LegionBattleApply), OR_Succeed);
  // The clock jumps past the battle that he signed up for without the realm noticing, as
  // passTime() is not called. The realm wakes during the following one, the sign-up counts for
  // that, and the pay comes after its end.
  clock.set(endOfNext() + kMinute);
  EXPECT_EQ(awardsAfter(endOfNext() - kMinute), 0) << "it counts for the one that is running";
  EXPECT_EQ(awardsAfter(endOfNext() + kMinute), 1);
}

TEST_F(LegionRealmTest, RedPacketsAreSharedOut) {
  join(kWeakest);
  // Enough for the first kind of packet, which takes all 200, but not for the second.
  player().attribute(eUserAttr_Sycee, 200);
  EXPECT_EQ(ask(Command::CS_LegionAwardRedPacket, uint8_t{2}), eOR_Sycee);
  EXPECT_EQ(ask(Command::CS_LegionAwardRedPacket, uint8_t{9}), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_LegionAwardRedPacket, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(have(eUserAttr_Sycee), 0);
  for (int time = 0; time < 10; ++time) realm.hurry();
  EXPECT_EQ(ask(Command::CS_LegionReceiveRedPacket, int64_t{1}), eOR_OutOfTimeRange);

  // The others leave him a share of theirs; he may take three a day.
  EXPECT_EQ(ask(Command::CS_LegionRedPacketInfo), OR_Succeed);
  for (int time = 0; time < 20; ++time) realm.hurry();
  const auto take = [&](int64_t packet) { return ask(Command::CS_LegionReceiveRedPacket, packet); };
  EXPECT_EQ(take(2), OR_Succeed);
  EXPECT_GT(have(eUserAttr_Sycee), 0);
  EXPECT_EQ(take(2), eOR_OutOfTimeRange) << "that was the last one";
  EXPECT_EQ(take(3), OR_Succeed);
  EXPECT_EQ(take(99), eOR_OutOfTimeRange);
}

TEST_F(LegionRealmTest, TheRestOfARedPacketWaitsInTheAwardCentre) {
  constexpr int kPacket = 200;
  join(kWeakest);
  // Emptied beforehand, so that earlier awards do not mix with what comes back from the packet.
  emptyAwardCentre();
  player().attribute(eUserAttr_Sycee, kPacket);
  const auto give = [&] { return ask(Command::CS_LegionAwardRedPacket, uint8_t{1}); };
  EXPECT_EQ(give(), OR_Succeed);
  // hurry() is not called, so nobody has taken a share, and the whole 200 come back after a day.
  pass(kDay);
  realm.passTime();
  emptyAwardCentre();
  EXPECT_EQ(have(eUserAttr_Sycee), kPacket) << "nobody has looked at it";

  EXPECT_EQ(give(), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LegionQuit), OR_Succeed);
  emptyAwardCentre();
  EXPECT_EQ(have(eUserAttr_Sycee), kPacket);
  pass(kDay + 1);
  becomeFounder();
  // Noted after the founding, which has changed the amount. Dissolving must return the whole
  // packet just as leaving did.
  const int sycee = have(eUserAttr_Sycee);
  EXPECT_EQ(give(), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LegionDissolve), OR_Succeed);
  emptyAwardCentre();
  EXPECT_EQ(have(eUserAttr_Sycee), sycee);
}

TEST_F(LegionRealmTest, TheDungeonKeepsAllMembersBusyForADay) {
  constexpr int kHour = 3600, kLastCamp = 4, kTriesAtSeven = 9;
  server::playUpTo(player(), 28);
  join(kWeakest);
  const auto at = [&](double hour) {
    // Hours may be fractions: 21.9 is 21:54 of the same day.
    clock.set(server::Clock::beginOf(clock.day()) + static_cast<int>(hour * kHour));
  };
  const auto attack = [&](int camp) {
    return ask(Command::CS_LegionDungeonChallenge, static_cast<uint8_t>(camp));
  };
  const auto buy = [&] { return ask(Command::CS_LegionDungeonTimes, uint8_t{1}); };
  player().attribute(eUserAttr_Vip, f_GetVipNeedExp(LegionConst::LEGION_CREATE_VIPLV));
  player().attribute(eUserAttr_Sycee, 1000);
  pass(kDay);
  at(19);
  EXPECT_EQ(attack(1), eOR_ParamErr) << "the others have taken it";
  // Nine tries have come together by 19:00; the tenth is refused until one is bought.
  for (int i = 0; i < kTriesAtSeven; ++i) EXPECT_EQ(attack(kLastCamp), OR_Succeed) << i;
  EXPECT_EQ(attack(kLastCamp), eOR_TimesLimit);
  EXPECT_EQ(buy(), OR_Succeed);
  EXPECT_EQ(attack(kLastCamp), OR_Succeed);
  at(21.9);
  EXPECT_EQ(attack(kLastCamp), eOR_ParamErr);
  EXPECT_EQ(buy(), eOR_OutOfTimeRange) << "there is nobody left to fight";
}

}  // namespace

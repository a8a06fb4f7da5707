// The seven days and the festivals on the local server: whoever claims something has earned it, and
// gets it once.
#include "net/messages/activity.h"
#include "server/deeds.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "support/realm_test.h"
#include "tables/events/red_packet_task.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

constexpr int kDay = 24 * 3600;
// The 10th leaves the rest of March for tests that stay within the month, while 31 days later it
// is April 10.
constexpr int kMorning = 1'804'640'400;  // 2027-03-10 09:00 where the game is at home

struct SevenDaysTest : test::RealmTest {
  // The player is created at this very moment, so the tests begin on the first of his seven days.
  // The month is told to the server apart from the clock and must follow it.
  SevenDaysTest() {
    clock.set(kMorning);
    server::setMonth(clock.month());
    player().role.createTime = kMorning;
  }
  // Goes back when days is negative. It moves just the clock and the month; tests that want the
  // realm to act on it call passTime() afterwards.
  void pass(int days) {
    clock.set(clock.seconds() + days * kDay);
    server::setMonth(clock.month());
  }
  int sycee() { return player().attribute(eUserAttr_Sycee); }
};

TEST_F(SevenDaysTest, TasksPayOnTheirDayOnce) {
  constexpr int kLogin = 101, kWins = 104, kSecondLogin = 201, kRank = 603;
  const int before = sycee();
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kLogin), OR_Succeed);
  EXPECT_EQ(sycee(), before + 20);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kLogin), eOR_TimesLimit);
  // Task 201 belongs to the second day and is out of time on the first, while task 104 is in time
  // but not yet earned, which gives another answer.
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kSecondLogin), eOR_OutOfTimeRange);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kWins), eOR_ParamErr);
  server::note(player(), server::Deed::MainStage, 10);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kWins), OR_Succeed);
  // Now it is day 1 + 5 = 6: the second day's task can still be claimed, and 603 is open but not
  // earned. Five days more make it day 11, when the time is over.
  pass(5);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kSecondLogin), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kRank), eOR_ParamErr) << "he has none";
  pass(5);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, 301), eOR_OutOfTimeRange);
}

TEST_F(SevenDaysTest, WhatTheyOweForRechargingWaitsWhenTheyAreOver) {
  // The numbers up to 9 are payments, 202 is a task, and 207, 312 and 313 are things that the
  // player may come to hold.
  constexpr int kMonthCard = 1, kTierOfSix = 3, kTierOfThirty = 4, kTierOf648 = 9;
  constexpr int kThirtyOnTheSecondDay = 202;
  constexpr int kTicket = 207, kForSix = 1, kForThirty = 2;
  constexpr int kForTheCard = 312, kForAll = 313;
  emptyAwardCentre();
  server::receivePayment(player(), kTierOfSix);
  pass(1);
  server::receivePayment(player(), kTierOfThirty);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskAward, kThirtyOnTheSecondDay), OR_Succeed);
  // The payments were made on days 1 and 2, and this leads to day 11. What is paid from here on
  // must earn nothing, which the count of 312 and 313 shows.
  pass(9);
  for (const int late : {kMonthCard, kTierOf648}) server::receivePayment(player(), late);
  // The first round collects what is owed, 1 + 2 = 3 tickets counting the task he claimed himself;
  // the second, a day later, shows that nothing is sent again.
  for (const int days : {0, 1}) {
    pass(days);
    realm.passTime();
    emptyAwardCentre();
    EXPECT_EQ(have(kTicket), kForSix + kForThirty);
    EXPECT_EQ(have(kForTheCard) + have(kForAll), 0);
  }
}

TEST_F(SevenDaysTest, OffersHaveTheirDayTheirPriceAndTheirLimit) {
  constexpr int16_t kToday = 11, kTomorrow = 21;
  // Fills the purse to 330, exactly 150 + 180, the price of the one offer and the three sales
  // below, so that a wrong price shows in the final 0.
  give(Money, eUserAttr_Sycee, 150 + 180 - sycee());
  EXPECT_EQ(ask(Command::CS_SevenDayTaskHalfDiscount, uint8_t{2}), eOR_OutOfTimeRange);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskHalfDiscount, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_SevenDayTaskHalfDiscount, uint8_t{1}), eOR_SellOut);
  EXPECT_EQ(ask(Command::CS_EveryDayHotSaleBuy, kTomorrow), eOR_OutOfTimeRange);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(ask(Command::CS_EveryDayHotSaleBuy, kToday), OR_Succeed);
  EXPECT_EQ(sycee(), 0);
  // The purse is empty by now, yet the answer is that the offer is sold out: the limit is checked
  // before the money.
  EXPECT_EQ(ask(Command::CS_EveryDayHotSaleBuy, kToday), eOR_SellOut);
}

TEST_F(SevenDaysTest, AFestivalPaysForWhatWasDoneInItsMonth) {
  constexpr int kTierOfThirty = 4, kThirty = 2, kAll = 1;
  EXPECT_EQ(ask(Command::CS_NewYearSingleRechargeAward, kThirty), eOR_ParamErr);
  server::receivePayment(player(), kTierOfThirty);
  EXPECT_EQ(ask(Command::CS_NewYearSingleRechargeAward, kThirty), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_NewYearSingleRechargeAward, kThirty), eOR_TimesLimit);
  EXPECT_EQ(ask(Command::CS_NewYearMultiRechargeAward, kAll), OR_Succeed);
  // April 10, so the award of March is no longer earned, although he took it while it was.
  pass(31);
  EXPECT_EQ(ask(Command::CS_NewYearMultiRechargeAward, kAll), eOR_ParamErr);
}

TEST_F(SevenDaysTest, WhatAFestivalOwesForRechargingWaitsWhenItIsOver) {
  constexpr int kTierOfThirty = 4, kThirty = 2, kForSpending = 500;
  constexpr int kForAll = 50, kForSpent = 50, kRedPacket = 365, kForTask = 5;
  emptyAwardCentre();
  server::receivePayment(player(), kTierOfThirty);
  // Taking ingots counts as spending them, which earns the 50 of kForSpent and the task for red
  // packets.
  player().take(Money, eUserAttr_Sycee, kForSpending);
  EXPECT_EQ(ask(Command::CS_NewYearSingleRechargeAward, kThirty), OR_Succeed);
  // Read after the single award was claimed, so that award is not part of what is still owed: 50 +
  // 50 = 100.
  const int before = sycee();
  // The days are April 10, April 11 and May 12. Neither another day nor another new month may pay
  // again.
  for (const int days : {31, 1, 31}) {
    pass(days);
    realm.passTime();
    emptyAwardCentre();
    EXPECT_EQ(sycee(), before + kForAll + kForSpent) << "once, and nothing that he has taken";
    EXPECT_EQ(have(kRedPacket), kForTask);
  }
}

TEST_F(SevenDaysTest, SoItDoesWhenTheClockWasBehindOnTheLastVisit) {
  constexpr int kTierOfThirty = 4, kForThirty = 200, kForAll = 50;
  emptyAwardCentre();
  server::receivePayment(player(), kTierOfThirty);
  // The visit makes the server look at the festival's state while it is still March.
  EXPECT_EQ(ask(Command::CS_NewYearRechargeAwardInfo), OR_Succeed);
  const int before = sycee();
  // First back to February 7, then ahead to May 11 and on to May 12. In February nothing may be
  // paid; in May the unclaimed 200 + 50 = 250 arrive and stay the same a day later. The request at
  // the end of each round is the visit with the clock behind.
  for (const int days : {-31, 93, 1}) {
    pass(days);
    realm.passTime();
    emptyAwardCentre();
    EXPECT_EQ(sycee(), before + (days < 0 ? 0 : kForThirty + kForAll));
    EXPECT_EQ(ask(Command::CS_NewYearRechargeAwardInfo), OR_Succeed);
  }
}

TEST_F(SevenDaysTest, WhatWasDoneWithTheClockAheadCountsThereAlone) {
  constexpr int kPrice = 1000, kTierOfThirty = 4, kRecharged = 1;
  give(Money, eUserAttr_Sycee, kPrice);
  // Leads to 2028-03-09, which is March again, so telling months apart without their year would
  // let these deeds count in 2027.
  pass(365);
  player().take(Money, eUserAttr_Sycee, kPrice);
  server::receivePayment(player(), kTierOfThirty);
  pass(-365);
  const auto& tasks = server::gameData().m_RedPacketTaskSC.f_GetAll();
  for (const RedPacketTaskDT* task : tasks)
    EXPECT_EQ(ask(Command::CS_RedPacketTask, task->iId), eOR_ParamErr);
  // The step, the sign and the daily signing for those who recharged must all find nothing done
  // today.
  EXPECT_EQ(ask(Command::CS_NewYearStep), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_NewYearSign), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_UserSigned, kRecharged), eOR_NotAllowBuyCond);
}

TEST_F(SevenDaysTest, SoDoesWhatItOwesForIngotsToWhoNeverLooksAtIt) {
  constexpr int kPrice = 500, kRecruits = 5;
  constexpr int kForSpent = 50, kRedPacket = 364, kForTasks = 3 + 2;
  emptyAwardCentre();
  give(Money, eUserAttr_Sycee, kPrice);
  // Worked out before the ingots are spent, so it is what he has left afterwards, and the 50 come
  // on top.
  const int before = sycee() - kPrice;
  player().take(Money, eUserAttr_Sycee, kPrice);
  // Five recruits and 500 ingots spent complete tasks worth 3 + 2 red packets. He asks for none of
  // it; passTime() alone must send them.
  server::note(player(), server::Deed::SuperiorRecruit, kRecruits);
  for (const int days : {31, 1, 31}) {
    pass(days);
    realm.passTime();
    emptyAwardCentre();
    EXPECT_EQ(sycee(), before + kForSpent);
    EXPECT_EQ(have(kRedPacket), kForTasks);
  }
}

TEST_F(SevenDaysTest, ASignADayForWhoRecharges) {
  constexpr int kTierOfSix = 3;
  const auto sign = [this] { return ask(Command::CS_NewYearSign); };
  EXPECT_EQ(sign(), eOR_ParamErr);
  server::receivePayment(player(), kTierOfSix);
  EXPECT_EQ(sign(), OR_Succeed);
  EXPECT_EQ(sign(), eOR_TimesLimit);
  // Yesterday's payment doesn't count today, so the answer is again that it is not earned, not
  // that it was taken.
  pass(1);
  EXPECT_EQ(sign(), eOR_ParamErr);
}

TEST_F(SevenDaysTest, TheGodOfWealthComesEachDayToThoseWhoAreStrongEnough) {
  const auto meet = [this] { return ask(Command::CS_MammonGiftAward); };
  // One level below the limit of 25. Being refused for the level doesn't use up the day's visit.
  reachLevel(24);
  EXPECT_EQ(meet(), eOR_LevelLimit);
  reachLevel(25);
  EXPECT_EQ(meet(), OR_Succeed);
  EXPECT_EQ(meet(), eOR_TimesLimit);
  pass(1);
  EXPECT_EQ(meet(), OR_Succeed);
}

TEST_F(SevenDaysTest, TheWheelTurnsAsOftenAsTheVipLevelGrants) {
  give(Money, eUserAttr_Sycee, 1000);
  // At this player's VIP level two turns a day are granted, and the next day grants them anew.
  EXPECT_EQ(ask(Command::CS_DescendFortune), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_DescendFortune), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_DescendFortune), eOR_TimesLimit);
  pass(1);
  EXPECT_EQ(ask(Command::CS_DescendFortune), OR_Succeed);
}

TEST_F(SevenDaysTest, OfAStakeOnlyWhatIsLostCountsAsSpent) {
  constexpr int kDays = 10, kPrice = 500;
  give(Money, eUserAttr_Sycee, 2000);
  const auto spent = [this] { return server::timesOf(player(), server::Deed::SyceeSpent); };
  int lost = 0;
  for (int day = 0; day < kDays; ++day, pass(1)) {
    const int before = sycee();
    EXPECT_EQ(ask(Command::CS_DescendFortune), OR_Succeed);
    // The outcome is left to chance, so the test follows the purse. Going from 2000 to 1900 would
    // add 100, while ending above the start adds nothing.
    lost += std::max(before - sycee(), 0);
    EXPECT_EQ(spent(), lost);
  }
  player().take(Money, eUserAttr_Sycee, kPrice);
  EXPECT_EQ(spent(), lost + kPrice);
  // Empties the purse. The loop has already moved on to a day without a turn, so the refusal is
  // for the ingots and not for the number of turns.
  player().take(Money, eUserAttr_Sycee, sycee());
  EXPECT_EQ(ask(Command::CS_DescendFortune), eOR_Sycee);
}

TEST_F(SevenDaysTest, TheHuntBringsPointsForItsBoxes) {
  constexpr int16_t kHunt = 1;
  constexpr uint8_t kOne = 1, kTen = 2, kFirstBox = 0;
  // Brings the purse to 910, so the first hunt costs 10 and leaves 900 for the ten that follow.
  // One hunt is too little for the first box, eleven are enough.
  give(Money, eUserAttr_Sycee, 910 - sycee());
  EXPECT_EQ(ask(Command::CS_GodDressBuy, kHunt, kOne), OR_Succeed);
  EXPECT_EQ(sycee(), 900) << "the first one of a day costs a tenth";
  EXPECT_EQ(ask(Command::CS_GodDressBox, kFirstBox), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_GodDressBuy, kHunt, kTen), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GodDressBox, kFirstBox), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GodDressBox, kFirstBox), eOR_TimesLimit);
}

// The others hunt no longer than he can.
TEST_F(SevenDaysTest, TheHuntPaysForThePlaceThatItsLastDayHasShown) {
  constexpr int16_t kHunt = 1;
  constexpr uint8_t kTen = 2;
  constexpr int kPiece = 4044, kForTheFirst = 80, kInChests = 5 + 10 + 20;
  give(Money, eUserAttr_Sycee, 100'000);
  // March 27, and the 5 days further down lead to April 1, when the hunt of that month is over and
  // its places are settled.
  pass(17);
  // Asserts, because the place rests on the points of all 21 x 10 = 210 hunts.
  for (int i = 0; i < 21; ++i) ASSERT_EQ(ask(Command::CS_GodDressBuy, kHunt, kTen), OR_Succeed);
  pass(5);
  realm.passTime();
  const auto pieces = [this] {
    int sum = 0;
    for (const SC_EquipFragmentInfo& stack : player().all<SC_EquipFragmentInfo>())
      if (stack.tempId == kPiece) sum += stack.num;
    return sum;
  };
  // Counted after the hunts and before the award centre is emptied, so that pieces found while
  // hunting stay out of the sum. What remains is 80 for the place and 5 + 10 + 20 = 35 from the
  // chests, 115 in all.
  const int before = pieces();
  emptyAwardCentre();
  EXPECT_EQ(pieces() - before, kForTheFirst + kInChests);
}

}  // namespace

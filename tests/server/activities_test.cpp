// What the local server gives day by day, and what it refuses.
#include "net/messages/activity.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;
using enum EM_ResourceType;
// The tests move a clock by hand and send commands to the local server, then compare the code that
// comes back and what the player has gained. Day 1 is the day on which the player was created, and
// most offers are measured from there or from the moment they were bought. What was earned but not
// fetched reaches the player through the award centre, which takes a call of passTime after the
// clock has moved. SaleTest starts from the same fixture with two days of purchases behind it.
constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

struct ActivitiesTest : test::RealmTest {
  static constexpr int kFirstDay = 1'641'052'800;  // 2022-01-02 00:00 in the game's time zone

  // The clock has to be set first, because both the server's month and the player's creation time
  // are read from it.
  ActivitiesTest() {
    at(1, 9);
    server::setMonth(clock.month());
    player().role.createTime = clock.seconds();
  }
  // Days count from 1, so at(1, 9) is kFirstDay + 32,400 seconds. The sum fits an int, but its
  // thousandfold does not, hence the 64 bits before the multiplication.
  void at(int day, int hour, int minute = 0) {
    clock.follow(1000 * int64_t{kFirstDay + (day - 1) * kDay + hour * kHour + minute * kMinute});
  }
  int sycee() { return player().attribute(eUserAttr_Sycee); }
  // A refusal is reported and the difference returned all the same, since an ASSERT cannot be used
  // in a function that returns a value.
  int gained(Command command) {  // ingots
    const int before = sycee();
    EXPECT_EQ(ask(command), OR_Succeed);
    return sycee() - before;
  }
  int32_t sign(int32_t type) { return ask(Command::CS_UserSigned, type); }
  void pay(int tier) { EXPECT_TRUE(server::receivePayment(player(), tier)); }
};

TEST_F(ActivitiesTest, SignsGoOnWithTheNextDayThatHeComes) {
  EXPECT_EQ(sign(0), OR_Succeed);
  EXPECT_EQ(sign(0), eOR_TimesLimit);
  EXPECT_EQ(sign(1), eOR_NotAllowBuyCond) << "nothing was recharged today";
  pay(3);
  EXPECT_EQ(sign(1), OR_Succeed);
  EXPECT_EQ(sign(7), eOR_ParamErr);
  for (int day = 2; day <= 31; ++day) {
    // Each sign is two calendar days after the last one, so the days left out neither break the
    // row nor move it on.
    at(2 * day, 1);
    EXPECT_EQ(sign(0), OR_Succeed) << day;
  }
  const int before = player().attribute(eUserAttr_Money);
  at(100, 1);
  // This is sign number 32. A round has 30, so it is the second of the next round, and that one
  // brings no money.
  EXPECT_EQ(sign(0), OR_Succeed);
  EXPECT_EQ(player().attribute(eUserAttr_Money), before) << "the second day of the second round";
}

TEST_F(ActivitiesTest, MealsAreServedInTheirHoursOnly) {
  const auto eat = [this] { return ask(Command::CS_GetPower); };
  // From zero, the energy afterwards is exactly what one meal gives.
  player().attribute(eUserAttr_Energy, 0);
  at(1, 11, 59);
  EXPECT_EQ(eat(), eOR_OutOfTimeRange);
  at(1, 12);
  EXPECT_EQ(eat(), OR_Succeed);
  EXPECT_EQ(eat(), eOR_TimesLimit);
  EXPECT_EQ(player().attribute(eUserAttr_Energy), 50);
  // The last minute still belongs to the evening meal, and 20:00 no longer does. The meal at noon
  // does not use this one up.
  at(1, 19, 59);
  EXPECT_EQ(eat(), OR_Succeed);
  at(1, 20);
  EXPECT_EQ(eat(), eOR_OutOfTimeRange);
  at(2, 12);
  EXPECT_EQ(eat(), OR_Succeed);
}

TEST_F(ActivitiesTest, LuckySymbolsGetDearerAndOpenBoxes) {
  constexpr uint8_t kFirst = 1, kSecond = 2, kNone = 5;
  player().attribute(eUserAttr_Sycee, 0);
  // The first one of the day is free, as he has no ingots at all.
  EXPECT_EQ(ask(Command::CS_LuckySymbol), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LuckySymbol), eOR_Sycee);
  player().attribute(eUserAttr_Sycee, 1000);
  // Nine more make ten, which is the limit of a day. The try refused for want of ingots is not
  // counted, or the last of these would fail.
  for (int time = 2; time <= 10; ++time) EXPECT_EQ(ask(Command::CS_LuckySymbol), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_LuckySymbol), eOR_TimesLimit);
  EXPECT_EQ(ask(Command::CS_GetTreasureBox, kFirst), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GetTreasureBox, kFirst), eOR_TimesLimit);
  EXPECT_EQ(ask(Command::CS_GetTreasureBox, kSecond), eOR_NotAllowBuyCond);
  EXPECT_EQ(ask(Command::CS_GetTreasureBox, kNone), eOR_ParamErr);
}

TEST_F(ActivitiesTest, TheWealthManFillsABowlInTwoDays) {
  for (int day = 1; day <= 2; ++day) {
    // On the second pass the clock still stands at 10:30 of day 1, so this also shows that three
    // visits are too few. It takes all six.
    EXPECT_EQ(ask(Command::CS_GetWealthFortune), eOR_NotAllowBuyCond);
    for (int visit = 0; visit < 3; ++visit) {
      at(day, 10, 15 * visit);
      EXPECT_EQ(ask(Command::CS_GetWealth), OR_Succeed);
      // A quarter of an hour has to pass between visits. Which code refuses an earlier one is left
      // open here.
      EXPECT_NE(ask(Command::CS_GetWealth), OR_Succeed);
    }
  }
  EXPECT_EQ(gained(Command::CS_GetWealthFortune), 30);
  EXPECT_EQ(ask(Command::CS_GetWealthFortune), eOR_NotAllowBuyCond);
  at(3, 10);
  EXPECT_EQ(ask(Command::CS_GetWealth), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GetWealthFortune), eOR_NotAllowBuyCond) << "yesterday's are used up";
}

TEST_F(ActivitiesTest, LoginGiftsBeginAnewBehindTheLast) {
  // Seven gifts make a round, so the eighth day brings the 10 of the first again.
  constexpr int kSycee[] = {10, 10, 15, 15, 20, 20, 30, 10};
  for (int day = 1; day <= 8; ++day) {
    at(day, 9);
    EXPECT_EQ(gained(Command::CS_ActLoginGift), kSycee[day - 1]);
    EXPECT_EQ(ask(Command::CS_ActLoginGift), eOR_TimesLimit);
    // On day 8 the seven gifts for a new server are all taken while their time still runs, hence
    // another code than on day 9.
    EXPECT_EQ(ask(Command::CS_ActLoginGiftNewServ), day <= 7 ? OR_Succeed : eOR_TimesLimit);
  }
  at(9, 9);
  EXPECT_EQ(ask(Command::CS_ActLoginGiftNewServ), eOR_OutOfTimeRange);
}

TEST_F(ActivitiesTest, MonthCardsPayForThirtyDays) {
  constexpr uint8_t kCard = 1, kOther = 2;
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kCard), eOR_NotAllowBuyCond);
  pay(kCard);
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kCard), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kCard), eOR_TimesLimit);
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kOther), eOR_NotAllowBuyCond);
  at(30, 23);
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kCard), OR_Succeed);
  // Calendar days count, with the day of purchase as the first. Thirty times 24 hours from 9:00
  // would have lasted until 9:00 of this day.
  at(31, 0);
  EXPECT_EQ(ask(Command::CS_GetMonthCardSycee, kCard), eOR_NotAllowBuyCond);
}

TEST_F(ActivitiesTest, TimeCountsFromTheFirstMinuteOfTheDay) {
  constexpr int32_t kSundayFirst = 71, kSundaySecond = 72, kMonday = 11;
  const auto take = [this](int32_t award) { return ask(Command::CS_OpenServOnlineAward, award); };
  // His time online begins with this arrival at 9:00, so the award for five minutes is due at
  // 9:05. Day 1 is a Sunday, which is why Monday's award is a wrong parameter until the next day.
  realm.arrive(player());
  at(1, 9, 4);
  EXPECT_EQ(take(kSundayFirst), eOR_NotyetFreeTime);
  at(1, 9, 5);
  EXPECT_EQ(take(kSundayFirst), OR_Succeed);
  EXPECT_EQ(take(kSundayFirst), eOR_TimesLimit);
  EXPECT_EQ(take(kMonday), eOR_ParamErr);
  // He has been online since yesterday morning, but after midnight just these four minutes count.
  at(2, 0, 4);
  EXPECT_EQ(take(kMonday), eOR_NotyetFreeTime) << "yesterday does not count";
  EXPECT_EQ(take(kSundaySecond), eOR_ParamErr);
}

TEST_F(ActivitiesTest, TheOpeningFundPaysByLevel) {
  constexpr int32_t kLevelTen = 1, kLevelTwenty = 2, kTenBuyers = 11, kHundredBuyers = 14;
  const auto take = [this](int32_t award) { return ask(Command::CS_GetOpenServFund, award); };
  EXPECT_EQ(ask(Command::CS_BuyOpenServFund), eOR_VipLimit);
  pay(6);
  // Set after the payment, so that ingots from the recharge do not blur the sum below.
  player().attribute(eUserAttr_Sycee, 1000);
  reachLevel(10);
  EXPECT_EQ(take(kLevelTen), eOR_NotAllowBuyCond);
  EXPECT_EQ(ask(Command::CS_BuyOpenServFund), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_BuyOpenServFund), eOR_TimesLimit);
  EXPECT_EQ(take(kLevelTen), OR_Succeed);
  // The award for level 10 gives back exactly what the fund has cost.
  EXPECT_EQ(sycee(), 1000);
  EXPECT_EQ(take(kLevelTen), eOR_TimesLimit);
  EXPECT_EQ(take(kLevelTwenty), eOR_NotAllowBuyCond);
  EXPECT_EQ(take(kTenBuyers), eOR_ParamErr) << "that is welfare";
  // He is the one buyer in this test, and yet the award for ten is open on day 1 and the one for a
  // hundred by day 5: the number grows with the days.
  EXPECT_EQ(ask(Command::CS_GetAllServFund, kTenBuyers), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_GetAllServFund, kHundredBuyers), eOR_NotAllowBuyCond);
  at(5, 9);
  EXPECT_EQ(ask(Command::CS_GetAllServFund, kHundredBuyers), OR_Succeed);
}

TEST_F(ActivitiesTest, WhoeverBuysTheWeekFundLateTakesTheFirstDaysAtOnce) {
  EXPECT_EQ(ask(Command::CS_WeekFundSign), eOR_NotAllowBuyCond);
  at(3, 9);
  pay(6);
  // Each request pays one day. Bought on day 3, the fund owes three of them, and a fourth request
  // is refused.
  for (const int amount : {80, 100, 120}) EXPECT_EQ(gained(Command::CS_WeekFundSign), amount);
  EXPECT_EQ(ask(Command::CS_WeekFundSign), eOR_TimesLimit);
  // The seven days of the fund are over, but what is left of it can be fetched until the end of
  // day 10.
  at(10, 9);
  for (const int amount : {140, 160, 180, 200}) EXPECT_EQ(gained(Command::CS_WeekFundSign), amount);
  at(11, 9);
  EXPECT_EQ(ask(Command::CS_WeekFundSign), eOR_OutOfTimeRange) << "the next one comes later";
  at(19, 9);
  EXPECT_EQ(ask(Command::CS_WeekFundSign), eOR_NotAllowBuyCond) << "and has to be bought";
  pay(6);
  EXPECT_EQ(gained(Command::CS_WeekFundSign), 80);

  // What is left of it waits for him once, and nothing of the first one.
  constexpr int kOfTheSixthDay = 108, kNumber = 10;
  // Ten came from the first fund by hand, and ten come from the second through the award centre,
  // which makes 20. The step back to day 20 and forward again must not pay a third time.
  for (const int day : {60, 61, 20, 62}) {
    at(day, 9);
    realm.passTime();
    emptyAwardCentre();
    EXPECT_EQ(have(kOfTheSixthDay), 2 * kNumber);
  }
}

TEST_F(ActivitiesTest, LevelGiftsAreSoldForADay) {
  constexpr int32_t kGift = 11, kOther = 12, kLater = 21;
  const auto buy = [this](int32_t gift) { return ask(Command::CS_RankGift, gift); };
  player().attribute(eUserAttr_Sycee, 150);
  reachLevel(10);
  EXPECT_EQ(buy(kGift), eOR_LevelLimit);
  // The gifts of a level are on sale from this query on. Before it even the right level is
  // refused.
  EXPECT_EQ(ask(Command::CS_QueryRankGfit), OR_Succeed);
  EXPECT_EQ(buy(kGift), OR_Succeed);
  EXPECT_EQ(buy(kGift), eOR_TimesLimit);
  EXPECT_EQ(buy(kOther), eOR_Sycee);
  EXPECT_EQ(buy(kLater), eOR_LevelLimit);
  // This is exactly 24 hours after the query, and the offer is already over. The time is checked
  // before the ingots, which are still too few.
  at(2, 9);
  EXPECT_EQ(buy(kOther), eOR_OutOfTimeRange);
}

// He buys all offers of two days, which is the way to the rebate.
struct SaleTest : ActivitiesTest {
  // Which six of the ten numbers are on offer is left open, so all are tried and the successes
  // counted. Afterwards the clock stands at 9:00 on day 2.
  SaleTest() {
    reachLevel(40);
    player().attribute(eUserAttr_Sycee, 100'000);
    for (int day = 1; day <= 2; ++day) {
      at(day, 9);
      EXPECT_EQ(ask(Command::CS_DiscountPropInfo), OR_Succeed);
      int today = 0;
      for (int32_t offer = 1; offer <= 10; ++offer)
        today += ask(Command::CS_DiscountProp, offer) == OR_Succeed;
      EXPECT_EQ(today, 6);
    }
  }
};

// Nobody has to look at it for that.
TEST_F(SaleTest, ARebateThatWasPaidForInTimeIsKept) {
  EXPECT_EQ(ask(Command::CS_DiscountRechargeInfo), OR_Succeed);
  pay(3);
  at(3, 9, 1);
  // Ids are handed out one after the other. This takes one, so the award that passTime puts into
  // the centre has the next.
  const int64_t before = player().newId();
  realm.passTime();
  const int had = sycee();
  EXPECT_EQ(ask(Command::CS_AwardCenterRecv, before + 1), OR_Succeed);
  EXPECT_EQ(sycee() - had, 60);
}

TEST_F(SaleTest, ARechargeThatEarnsTheRebateBeginsIt) {
  // Nobody has asked for the rebate's information before, so the payment itself has to start it
  // and count for it.
  pay(3);
  EXPECT_EQ(gained(Command::CS_DsicountRecharge), 60);
}

TEST_F(SaleTest, LeadsToARebate) {
  EXPECT_EQ(ask(Command::CS_DsicountRecharge), eOR_NotAllowBuyCond);
  EXPECT_EQ(ask(Command::CS_DiscountRechargeInfo), OR_Succeed);
  pay(3);
  EXPECT_EQ(gained(Command::CS_DsicountRecharge), 60);
  EXPECT_EQ(ask(Command::CS_DsicountRecharge), eOR_NotAllowBuyCond) << "the way begins anew";

  constexpr int32_t kFifty = 1, kThousand = 5;
  EXPECT_EQ(ask(Command::CS_DiscountAllServ, kFifty), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_DiscountAllServ, kFifty), eOR_TimesLimit);
  EXPECT_EQ(ask(Command::CS_DiscountAllServ, kThousand), eOR_NotAllowBuyCond);
}

TEST_F(ActivitiesTest, RosesOpenBoxes) {
  constexpr uint8_t kLady = 3, kNobody = 4, kSecondBox = 1, kLastBox = 3;
  const auto send = [this](uint8_t lady, int32_t roses) {
    return ask(Command::CS_ValentineSendRose, lady, roses);
  };
  const auto open = [this](uint8_t box) { return ask(Command::CS_ValentineSendRoseBoxAward, box); };
  EXPECT_EQ(send(kLady, 1), eOR_ItemError);
  give(Good, 370, 31);
  EXPECT_EQ(send(kNobody, 1), eOR_ParamErr);
  EXPECT_EQ(send(kLady, -1), eOR_ParamErr);
  // The refused tries have cost no roses: 31 - 3 * 10 leaves 1.
  for (int times = 0; times < 3; ++times) EXPECT_EQ(send(kLady, 10), OR_Succeed);
  EXPECT_EQ(have(370), 1);
  EXPECT_EQ(open(kLastBox), eOR_NotAllowBuyCond);
  // Boxes count from 0, and opening one also takes those before it that are still closed. That is
  // why box 0 is used up below.
  EXPECT_EQ(open(kSecondBox), OR_Succeed) << "with the first one";
  EXPECT_EQ(open(0), eOR_TimesLimit);

  constexpr int kInThirdBox = 200;
  give(Good, 370, 30);
  for (int times = 0; times < 3; ++times) EXPECT_EQ(send(kLady, 10), OR_Succeed);
  // Emptied before the ingots are noted, so that what arrives after the month is all that counts.
  emptyAwardCentre();
  const int before = sycee();
  at(40, 9);
  realm.passTime();
  emptyAwardCentre();
  EXPECT_EQ(sycee() - before, kInThirdBox) << "it waits when the month is over";
}

TEST_F(ActivitiesTest, IngotsForComingBackCanBeTakenLater) {
  const auto take = [this](int16_t award) { return ask(Command::CS_SyceeAward, award); };
  EXPECT_EQ(take(2), eOR_NotyetFreeTime);
  at(16, 0);
  for (int16_t award = 1; award <= 16; ++award) EXPECT_EQ(take(award), OR_Succeed);
  EXPECT_EQ(take(16), eOR_TimesLimit);
  // There is no such award. One whose day has yet to come is refused with eOR_NotyetFreeTime, as
  // at the start.
  EXPECT_EQ(take(17), eOR_ParamErr);
}

}  // namespace

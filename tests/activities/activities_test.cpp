// What the activities take from the server's messages, and when they call the player.
#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/discount/time_discount_pool.h"
#include "activities/funds/week_fund_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "activities/roses/valentines_day_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/request_test.h"

namespace {

using Command = SocketCommand;
using Dot = EM_ReddotMsgType;
using Data = ActivityCommonData;

// Tests set the clock by hours from one fixed midnight and then push server messages or ask for a
// new check of the dots.
struct ActivitiesTest : test::PoolsTest {
  static constexpr int kHour = 3600;
  // In UTC this is 16:00 of the day before, so the game's zone is eight hours ahead.
  static constexpr int kMidnight = 1'700'150'400;  // 2023-11-17 00:00 in the game's time zone

  // Hours may go past 23: at(24) is the next midnight and at(9 * 24) is nine days later.
  static void at(int hour, int minute = 0, int second = 0) {
    time(kMidnight + hour * kHour + minute * 60 + second);
  }
  static Data& data() { return *pools().m_ActivityCommonData; }
};

TEST_F(ActivitiesTest, ABanquetCallsInItsHours) {
  constexpr uint8_t kNoneTaken = 6, kNoonTaken = 3;
  at(12);
  data().f_CheckRedPoint();
  EXPECT_EQ(dots(Dot::BanQuet), 0) << "the server has not told yet";
  push(Command::SC_GetPower, SC_GetPower{0, kNoneTaken});
  EXPECT_EQ(dots(Dot::BanQuet), 1);
  push(Command::SC_GetPower, SC_GetPower{0, kNoonTaken});
  EXPECT_EQ(dots(Dot::BanQuet), 0);
  // The last second of the evening meal still has its dot and 20:00 has none, so the end of the
  // hours is exclusive. Having taken the noon meal does not hide the evening one.
  at(19, 59, 59);
  data().f_CheckRedPoint();
  EXPECT_EQ(dots(Dot::BanQuet), 1);
  at(20);
  data().f_CheckRedPoint();
  EXPECT_EQ(dots(Dot::BanQuet), 0);
  // The next meal is strictly later than the time given: noon itself leads to 18:00, and 18:00
  // leads to hour 36, which is noon of the following day.
  EXPECT_EQ(Data::f_GetNextMeal(kMidnight), kMidnight + 12 * kHour);
  EXPECT_EQ(Data::f_GetNextMeal(kMidnight + 12 * kHour), kMidnight + 18 * kHour);
  EXPECT_EQ(Data::f_GetNextMeal(kMidnight + 18 * kHour), kMidnight + 36 * kHour);
}

// The two pools count digits from opposite ends. ActivityCommonData reads four digits from the
// left, so 101 is 0101 and boxes 1 and 3 are taken, while 1000 is box 0. ValentinesDayPool starts
// at the units, so 101 means boxes 0 and 2.
TEST_F(ActivitiesTest, BoxesAreDigits) {
  EXPECT_TRUE(Data::f_IsTaken(101, 1) && Data::f_IsTaken(101, 3));
  EXPECT_FALSE(Data::f_IsTaken(101, 0) || Data::f_IsTaken(101, 2));
  EXPECT_TRUE(Data::f_IsTaken(1000, 0));
  EXPECT_TRUE(ValentinesDayPool::f_IsTaken(1, 0) && ValentinesDayPool::f_IsTaken(101, 2));
  EXPECT_FALSE(ValentinesDayPool::f_IsTaken(101, 1) || ValentinesDayPool::f_IsTaken(0, 3));
}

// The first number is yesterday's visits and the second today's. Yesterday's are added only if
// there were three and the third number is still 0: 3 and 2 make 5, but 2 and 3 stay at 3. The box
// opens at 6 unless the fourth number says it was taken.
TEST_F(ActivitiesTest, YesterdaysVisitsCountUntilTheyHaveFilledABowl) {
  at(10);
  const auto told = [this](SC_WealthManInfo info) {
    push(Command::SC_WealthManInfo, info);
    return std::pair(data().WealthTotalTimes(), data().WealthBoxCanGet());
  };
  // The last visit was at 09:45:01. At 10:00:00 that is 899 seconds ago and there is no dot; one
  // second later the pause of 900 is over.
  const int lately = kMidnight + 10 * kHour - 899;
  EXPECT_EQ(told({3, 2, 0, 0, lately}), std::pair(5, false));
  EXPECT_EQ(dots(Dot::WealthMan), 0);
  at(10, 0, 1);
  data().f_CheckRedPoint();
  EXPECT_EQ(dots(Dot::WealthMan), 1);
  EXPECT_EQ(told({3, 3, 0, 0, lately}), std::pair(6, true));
  EXPECT_EQ(told({3, 3, 0, 1, lately}), std::pair(6, false));
  EXPECT_EQ(told({2, 3, 0, 0, lately}), std::pair(3, false));
  EXPECT_EQ(told({3, 3, 1, 0, lately}), std::pair(3, false));
  told({3, 0, 1, 0, kMidnight + 10 * kHour});
  EXPECT_EQ(dots(Dot::WealthMan), 1) << "the first visit of a day needs no pause";
}

TEST_F(ActivitiesTest, AWeekFundOffersOneDayAfterTheOther) {
  push(Command::SC_OpenServTime, OpenSeverTime{kMidnight});
  at(10);
  const WeekFundPool& fund = *pools().m_WeekFundPool;
  push(Command::SC_WeekFundInfo, SC_WeekFundInfo{1, 0, {}});
  EXPECT_TRUE(fund.f_CheckWeekFundOpen());
  EXPECT_EQ(dots(Dot::WeekFund), 0);
  push(Command::SC_WeekFundInfo, SC_WeekFundInfo{1, kMidnight, {2, 1, 1, 0, 0, 3, 200}});
  // Day 0 is already at state 2, so index 1, the first with state 1, comes next. The last day's
  // 200 is read as OverGet.
  EXPECT_EQ(fund.f_GetNextDay(), 1);
  EXPECT_EQ(fund.f_GetState(6), WeekFundPool::OverGet);
  EXPECT_EQ(dots(Dot::WeekFund), 1);
  at(9 * 24);
  EXPECT_TRUE(fund.f_CheckWeekFundOpen()) << "three days more for whoever has it";
  // At the same hour the fund is closed once the message has 0 in place of the time, so it was the
  // purchase that kept it open.
  push(Command::SC_WeekFundInfo, SC_WeekFundInfo{1, 0, {}});
  EXPECT_FALSE(fund.f_CheckWeekFundOpen());
  // An id that is in no table must count as closed.
  push(Command::SC_WeekFundInfo, SC_WeekFundInfo{999, 0, {}});
  EXPECT_FALSE(fund.f_CheckWeekFundOpen());
}

TEST_F(ActivitiesTest, LaterWeekFundsLeaveNewPlayersTime) {
  constexpr int kSecondFund = 2, kSaleBegin = 947'260'800;  // 2000-01-08 00:00, as the tables say
  // The clock stays at the start of the sale and the server's opening moves back instead. Days
  // count from 0, so day 13 is the player's fourteenth, the first on which this fund is open.
  const auto isOpenOnDay = [this](int day) {                // of the player, from 0
    push(Command::SC_OpenServTime, OpenSeverTime{kSaleBegin - day * 24 * kHour});
    return pools().m_WeekFundPool->f_CheckWeekFundOpen();
  };
  time(kSaleBegin + kHour);
  push(Command::SC_WeekFundInfo, SC_WeekFundInfo{kSecondFund, 0, {}});
  EXPECT_FALSE(isOpenOnDay(12));
  EXPECT_TRUE(isOpenOnDay(13));
}

TEST_F(ActivitiesTest, TimeOnlineGoesOnByItself) {
  engine::Clock& clock = App::get().clock();
  const OnlineAwardPool& online = *pools().m_OnlineAwardPool;
  // Weekday and seconds travel as extras beside the list of states. Each message also brings the
  // unknown id 999, which must not disturb the known awards.
  const auto tell = [this](int weekday, int seconds, SC_OpenServOnlineAwardInfo state = {11, 1}) {
    const std::vector states{state, SC_OpenServOnlineAwardInfo{999, 1}};
    const BodyExtras extras{.values = {weekday, seconds}, .text = {}};
    test::PoolsTest::push(
        Command::SC_OpenServOnlineAwardInfo,
        messageBody(Command::SC_OpenServOnlineAwardInfo, std::span(states), extras));
  };
  tell(1, 299);
  EXPECT_EQ(online.f_GetAll().size(), 7);
  EXPECT_EQ(dots(Dot::OnlineAward), 0);
  at(18);
  EXPECT_EQ(online.m_timeSecondToday(), 299) << "the clock was set, or the machine has slept";
  // Setting the clock to 18:00 added nothing to the 299 seconds, but a second that really passes
  // does, and 300 reaches the first award.
  clock.advance(1);
  EXPECT_TRUE(online.f_IsReached(online.f_GetAll().front()));
  tell(1, 300, {11, 0});
  tell(1, 300, {12, 1});
  EXPECT_TRUE(online.f_GetAll().front().m_isGet) << "a server may tell of one alone";
  // From the largest int another second must not wrap round to a negative time, which the last
  // check proves.
  tell(0, std::numeric_limits<int>::max());
  EXPECT_EQ(online.f_GetAll().front().m_OnlineAwardDT->iId, 71) << "0 and 7 are both Sunday";
  clock.advance(1);
  EXPECT_GT(online.m_timeSecondToday(), 0);
}

TEST_F(ActivitiesTest, LevelGiftsLastADay) {
  using State = RankGiftPool::GiftState;
  const RankGiftPool& gifts = *pools().m_RankGiftPool;
  // front() needs at least one gift for level 10 in the tables.
  const RankGiftDT& gift = *RankGiftPool::f_GetGifts(10).front();
  at(10);
  pools().m_UserData->f_UpdateLeader(10, 0);
  EXPECT_EQ(gifts.f_GetState(gift), State::WaitGet);
  // The level alone leaves the gift at WaitGet; it can be had only after the server tells when the
  // level was reached. Id 999 stands for a level without gifts.
  push(Command::SC_RankAllow, std::vector{SC_RankInfo{10, kMidnight}, SC_RankInfo{999, 5}});
  EXPECT_EQ(gifts.f_GetState(gift), State::CanGet);
  EXPECT_EQ(dots(Dot::RankGiftBuy), 1);
  push(Command::SC_GiftBuy, std::vector{SC_GiftInfo{gift.iId, 1}, SC_GiftInfo{999, 1}});
  EXPECT_EQ(gifts.f_GetState(gift), State::HasGet);
  EXPECT_TRUE(gifts.f_HasOffer(10)) << "there are others";
  // Exactly 24 hours after the level was reached the offer is gone, though other gifts were not
  // bought.
  at(24);
  EXPECT_FALSE(gifts.f_HasOffer(10));
}

struct ActivityRequestsTest : test::RequestTest {};

TEST_F(ActivityRequestsTest, TheWayToTheRebateBeginsAnewWithIt) {
  TimeDiscountPool& pool = *pools().m_TimeDiscountPool;
  push(Command::SC_DiscountPropInfo, SC_DiscountPropInfo{.iProc = TimeDiscountPool::kWholeWay});
  push(Command::SC_DiscountRechargeInfo, SC_DiscountRechargeInfo{.id = 1, .state = 0});
  EXPECT_TRUE(pool.m_DiscountRechargeDT());
  // sent() gives the command number, a space and the body in hex, so a request without a body ends
  // in a space.
  EXPECT_EQ(sent([&] { pool.f_ChargeGet({}); }), "13093 ");
  answer(13093);
  // Progress and the rebate are both cleared once the answer is in.
  EXPECT_EQ(pool.m_proc(), 0);
  EXPECT_FALSE(pool.m_DiscountRechargeDT());
}

TEST_F(ActivityRequestsTest, AMonthCardPaysOnceADay) {
  const ActivityCommonData& data = *pools().m_ActivityCommonData;
  push(Command::SC_QueryMonthCard, SC_QueryMonthCard{30, 0, 30, 0});
  EXPECT_EQ(sent([] { pools().m_ActivityCommonData->f_GetMonthCardSycee(Data::Card50, {}); }),
            "11902 02");
  answer(11902);
  // The answer as given here names no card, yet only the one that was asked for may change.
  EXPECT_FALSE(data.m_MonthCardIsCanGet(Data::Card50));
  EXPECT_TRUE(data.m_MonthCardIsCanGet(Data::Card25));
}

}  // namespace

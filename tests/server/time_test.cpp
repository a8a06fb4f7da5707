// How the local server counts days, weeks and months, and what a player finds who comes back after
// one of them.
#include "framework/util/zip_tools.h"
#include "net/messages/shop.h"
#include "server/deeds.h"
#include "server/game_data.h"
#include "server/months.h"
#include "server/payments.h"
#include "server/people/soon.h"
#include "server/today.h"
#include "support/realm_test.h"
#include "tables/events/new_year_multi_recharge_award.h"

namespace {

using server::Clock;
using server::Deed;
using Command = SocketCommand;

// Kept once for each period it is asked for, by player or by realm. A period that has begun anew
// shows the default, 0.
struct Visits {
  int32_t times = 0;
  FIELDS(times)
};

struct TimeTest : test::RealmTest {
  static constexpr int kSaturday = 20'484;  // the 31st of January 2026

  TimeTest() { goTo(kSaturday); }
  // Sets the clock only. Where something has to happen because of the new time, the test calls
  // passTime() or arrive() itself.
  void goTo(int day, int seconds = 0) { clock.set(Clock::beginOf(day) + seconds); }
};

TEST_F(TimeTest, CountsBeginAnewWithTheirPeriod) {
  using server::thisMonth, server::thisWeek, server::today, server::yesterday;
  // In this order: his today, yesterday, week and month, and then the today of the realm. visit()
  // raises all of them except yesterday, which is never written directly.
  const auto counts = [&] {
    return std::array{today<Visits>(player()).times, yesterday<Visits>(player()).times,
                      thisWeek<Visits>(player()).times, thisMonth<Visits>(player()).times,
                      today<Visits>(realm).times};
  };
  const auto visit = [&] {
    for (Visits* visits : {&today<Visits>(player()), &thisWeek<Visits>(player()),
                           &thisMonth<Visits>(player()), &today<Visits>(realm)})
      ++visits->times;
  };
  visit();
  // The last second of Saturday still belongs to it.
  goTo(kSaturday, Clock::kDay - 1);
  visit();
  EXPECT_EQ(counts(), (std::array{2, 0, 2, 2, 2}));
  goTo(kSaturday + 1);
  EXPECT_EQ(counts(), (std::array{0, 2, 2, 0, 0})) << "the first of February is a Sunday";
  visit();
  goTo(kSaturday + 2);
  // Weeks begin on Monday: Sunday's visit is now yesterday's and this month's, but no longer this
  // week's.
  EXPECT_EQ(counts(), (std::array{0, 1, 0, 1, 0}));
  goTo(kSaturday + 4);
  EXPECT_EQ(counts(), (std::array{0, 0, 0, 1, 0})) << "yesterday he was not there";
  int32_t day = 0;
  // The day last seen is kept in the variable passed in. The first call stores today there, so the
  // second says no, although it asks about the realm.
  EXPECT_TRUE(server::isNewDay(day, player()));
  EXPECT_FALSE(server::isNewDay(day, realm));

  // The clock was ahead, and a midnight passed there.
  visit();
  goTo(kSaturday + 34);
  EXPECT_EQ(counts(), (std::array{0, 0, 0, 0, 0}));
  EXPECT_TRUE(server::isNewDay(day, player()));
  visit();
  goTo(kSaturday + 35);
  visit();
  goTo(kSaturday + 4);
  // This is Wednesday the 4th again, with what was counted then: one visit that day and in that
  // week, and two in the month together with Sunday's. The visits made in March have not replaced
  // them.
  EXPECT_EQ(counts(), (std::array{1, 0, 1, 2, 1}));
  EXPECT_FALSE(server::isNewDay(day, player())) << "it is none of its own";
  goTo(kSaturday + 5);
  EXPECT_EQ(counts(), (std::array{0, 1, 1, 2, 0}));
  EXPECT_TRUE(server::isNewDay(day, player()));
}

TEST_F(TimeTest, DeedsAreToldForADayOrSinceOne) {
  const auto fight = [&](int times) { server::note(player(), Deed::ArenaFight, times); };
  fight(3);
  goTo(kSaturday + 2);
  fight(4);
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight), 7);
  // With a day as third argument timesOf counts from that day on, so the three of Saturday are
  // left out; timesOn looks at one day alone.
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight, kSaturday + 1), 4);
  EXPECT_EQ(timesOn(player(), Deed::ArenaFight, kSaturday), 3);
  EXPECT_EQ(timesOn(player(), Deed::ArenaFight, kSaturday + 1), 0);
  EXPECT_EQ(timesOf(player(), Deed::ArenaWin), 0);
  constexpr int kLater = server::Deeds::kDaysKept - 1;  // days on which he fights as well
  // Together with the four of day +2 these fill all kDaysKept days, and Saturday's entry has to
  // go. Only the count by days loses its three fights; the total below keeps them.
  for (int day = 1; day <= kLater; ++day) {
    goTo(kSaturday + 2 + day);
    fight(1);
  }
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight, kSaturday), 4 + kLater) << "the first is forgotten";
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight), 7 + kLater);
  goTo(kSaturday + 1);
  fight(5);
  EXPECT_EQ(timesOn(player(), Deed::ArenaFight, kSaturday + 1), 5) << "the clock was ahead";
}

TEST_F(TimeTest, TimeGoesOnWhileTheBatteryIsEmpty) {
  constexpr int32_t kYear2000 = 946'684'800;
  const test::TempFolder folder;
  // Each call is a separate start of the server: a new clock and a new realm on the same folder,
  // so the only thing that links two starts is what was saved there.
  const auto startAt = [&](int64_t time) {
    server::Clock wall;
    wall.set(time);
    server::Realm started(wall, folder / "players");
    if (started.players().empty()) started.addPlayer("tiger");
    started.carryOut(Command::CS_ItemInfo, [] { return OR_Succeed; });
    return wall.day();
  };
  for (int visit = 1; visit <= 2; ++visit) startAt(Clock::beginOf(kSaturday));
  // A clock that shows 2000 is not believed. The realm goes on from the time it has saved.
  EXPECT_EQ(startAt(kYear2000), kSaturday) << "that of the last visit";

  const int32_t today = clock.day();
  clock.set(kYear2000);
  EXPECT_EQ(clock.day(), today);
  // His role is created while the clock is wrong. Twenty days later he is still on the first day
  // of his week.
  player().role.createTime = clock.seconds();
  realm.furnish(player());
  goTo(kSaturday + 20);
  realm.arrive(player());
  EXPECT_EQ(dayOfPlayer(player()), 1) << "his first week begins when it is known what day it is";
}

struct Greets {
  int32_t who = 0;
  FIELDS(who)
};

TEST_F(TimeTest, WhatIsPlannedHappensOnceAlsoWhileNobodyIsThere) {
  std::vector<int32_t> greeted;
  // Has to be registered before time passes, since this is what carries out the planned acts.
  server::whenDue<Greets>(realm, [&](const Greets& act) {
    greeted.push_back(act.who);
    if (act.who == 1) server::soon(realm, Greets{2}, 5, 5);  // what happens may plan more
  });
  // The two numbers are the earliest and the latest second from now. After 9 seconds nothing may
  // have happened, after 61 the first must have.
  server::soon(realm, Greets{1}, 10, 60);
  server::soon(realm, Greets{3}, 400, 500);
  goTo(kSaturday, 9);
  realm.passTime();
  EXPECT_TRUE(greeted.empty());
  goTo(kSaturday, 61);
  realm.passTime();
  EXPECT_EQ(greeted, (std::vector{1}));
  realm.hurry();
  // hurry() does not wait for the times and goes by the order of planning: 3 was planned before 2,
  // although 2 would have been due first.
  EXPECT_EQ(greeted, (std::vector{1, 3, 2}));
  goTo(kSaturday + 400);
  realm.passTime();
  EXPECT_EQ(greeted.size(), 3U);
  // Planned 400 days ahead, after which the clock is set back. The wait counts from the earlier
  // time, so it is over 60 seconds into Saturday.
  server::soon(realm, Greets{4}, 50, 60);
  for (const int second : {0, 60}) {
    goTo(kSaturday, second);
    realm.passTime();
    EXPECT_EQ(greeted.size(), second == 0 ? 3U : 4U) << "nobody waits until the clock was";
  }
}

TEST_F(TimeTest, FestivalsAreDatedForTheMonth) {
  const std::string_view text = "a@20000101@20000201@x20000115@120000101@200001011@b";
  const Bytes packed =
      ZipTools::ccCompress({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
  // A month is one number, year * 12 + month counted from 0: here 24323.
  constexpr int32_t kDecember = 2026 * 12 + 11;
  const std::vector<uint8_t> dated = ZipTools::ccUnCompress(server::datedFor(kDecember, packed));
  EXPECT_EQ(std::string(dated.begin(), dated.end()),
            "a@20261201@20270101@x20261215@120000101@200001011@b");
  const Bytes noise{1, 2, 3};
  // What cannot be unpacked comes back unchanged.
  EXPECT_EQ(server::datedFor(kDecember, noise), noise);
}

// After a day, a month and a year he can do again what he may do once a day, and finds what is his.
TEST_F(TimeTest, WhoComesBackFindsHisDayBegunAnew) {
  constexpr int kEnergyPill = 1, kOne = 1;  // row of the item shop
  give(EM_ResourceType::Money, eUserAttr_Sycee, 100'000);
  // Buys one at a time until the server refuses. The day's limit ends the loop, and the number
  // bought is compared with that of other days.
  const auto buyAll = [&] {
    int bought = 0;
    while (ask(Command::CS_ShopResourceBuy, kEnergyPill, kOne) == OR_Succeed) ++bought;
    return bought;
  };
  const auto praise = [&] { return ask(Command::CS_UserPowerPraise, int64_t{1}); };
  const int aDay = buyAll();
  EXPECT_GT(aDay, 0);
  EXPECT_EQ(praise(), OR_Succeed);
  for (const int days : {1, 31, 365}) {
    // Still on the old day, to show that nothing was left before the clock moves on.
    EXPECT_EQ(buyAll(), 0);
    EXPECT_EQ(praise(), eOR_TimesLimit);
    goTo(clock.day() + days);
    realm.passTime();
    realm.arrive(player());
    EXPECT_EQ(praise(), OR_Succeed) << days;
    EXPECT_EQ(buyAll(), aDay) << days;
    // Arriving is what notes the login, once for the day.
    EXPECT_EQ(timesOn(player(), Deed::Login, clock.day()), 1);
    const int month = clock.month();
    EXPECT_EQ(server::gameData().m_NewYearMultiRechargeAwardSC.f_GetSC(1)->iTimeBeg,
              month / 12 * 10'000 + (month % 12 + 1) * 100 + 1)
        << "festivals come anew each month";
  }
}

// --- Somebody sets his clock ahead, plays, and sets it back ---

struct Jump {
  // Becomes part of the test's name, for which GoogleTest accepts no spaces or punctuation.
  const char* name;
  int day, hour, hoursAhead;
};
// Each test below runs once for each Jump. The player is created at the time where the jump
// starts, and pass() with a negative number sets the clock back.
struct ClockSetBackTest : TimeTest, testing::WithParamInterface<Jump> {
  static constexpr int kHour = 3600, kLottery = 2;

  ClockSetBackTest() {
    goTo(GetParam().day, GetParam().hour * kHour);
    player().role.createTime = clock.seconds();
  }
  void pass(int seconds) {
    clock.set(clock.seconds() + seconds);
    realm.passTime();
  }
  template <class... Values>
  bool can(CommandId command, const Values&... values) {
    return ask(command, values...) == OR_Succeed;
  }
  // What he has taken: signs, both login gifts, praise, a free draw of each sort.
  std::array<bool, 6> takeAll() {
    // A braced list is evaluated from left to right, so the requests are made in the order of the
    // results.
    return {can(Command::CS_UserSigned, 0),
            can(Command::CS_ActLoginGift),
            can(Command::CS_ActLoginGiftNewServ),
            can(Command::CS_UserPowerPraise, int64_t{1}),
            can(Command::CS_ShopLotteryBuy, 1, uint8_t{1}, uint8_t{1}),
            can(Command::CS_ShopLotteryBuy, kLottery, uint8_t{1}, uint8_t{1})};
  }
};

TEST_P(ClockSetBackTest, HeCanDoAllThatADayOffers) {
  constexpr std::array kAll{true, true, true, true, true, true}, kNothing = decltype(kAll){};
  const int ahead = GetParam().hoursAhead * kHour;
  EXPECT_EQ(takeAll(), kAll);
  pass(ahead);
  // What he gets while ahead depends on the jump, so it is not checked: eight hours from 11:00 end
  // on the same day, thirty days do not.
  takeAll();
  pass(-ahead);
  EXPECT_EQ(takeAll(), kNothing) << "he has had all of that";
  // One day would not do for each jump. Five hours from 20:00 lead to 01:00 of the next day, which
  // he has then already used up.
  pass(2 * Clock::kDay + 1);
  EXPECT_EQ(takeAll(), kAll);
}

TEST_P(ClockSetBackTest, AllThatHeHadIsThere) {
  const int ahead = GetParam().hoursAhead * kHour;
  server::thisMonth<Visits>(player()).times = 200;
  server::receivePayment(player(), 6);  // for the fund of his first week
  EXPECT_TRUE(can(Command::CS_WeekFundSign));
  pass(ahead);
  can(Command::CS_WeekFundInfo);
  pass(-ahead);
  // Also when the jump led into another month and back.
  EXPECT_EQ(server::thisMonth<Visits>(player()).times, 200);
  EXPECT_EQ(ask(Command::CS_WeekFundSign), eOR_TimesLimit) << "today's is taken";
  pass(Clock::kDay);
  // Who was ahead until the fund was over has the rest in his award centre.
  EXPECT_EQ(can(Command::CS_WeekFundSign), ahead < 10 * Clock::kDay);
}

TEST_P(ClockSetBackTest, AFirstWeekBeginsOnTheDayOnWhichTheClockIsRight) {
  pass(GetParam().hoursAhead * kHour);
  player().role.createTime = clock.seconds();
  server::note(player(), Deed::ArenaFight);
  server::receivePayment(player(), 6);
  pass(-GetParam().hoursAhead * kHour);
  realm.arrive(player());
  // He was created in what is now the future. His first day is moved to today instead of lying
  // ahead of him.
  EXPECT_EQ(dayOfPlayer(player()), 1);
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight, clock.day()), 1) << "what he has done counts";
  EXPECT_TRUE(can(Command::CS_WeekFundSign)) << "and so does what he has paid";

  const int32_t today = clock.seconds();
  clock.set(946'684'800);  // 2000: the battery is empty
  realm.passTime();
  realm.arrive(player());
  clock.set(today + 2 * Clock::kDay);
  realm.passTime();
  // This time the week does not begin again: the empty battery is passed over, and two days after
  // the first comes the third.
  EXPECT_EQ(dayOfPlayer(player()), 3) << "it was the clock that was wrong";
  EXPECT_TRUE(can(Command::CS_WeekFundSign));
}

// An empty battery, or another system on the machine.
TEST_P(ClockSetBackTest, AClockThatWasBehindForAMomentTakesNothing) {
  constexpr int kLevel = 10, kYuan = 98, kSpent = 600;
  constexpr int32_t kGift = 11, kForAll = 1;
  constexpr int32_t kYear2000 = 946'684'800;
  const int behind = GetParam().hoursAhead * kHour;
  give(EM_ResourceType::Money, eUserAttr_Sycee, 100'000);
  reachLevel(kLevel);
  EXPECT_TRUE(can(Command::CS_QueryRankGfit));
  server::receivePayment(player(), 6);
  server::note(player(), Deed::SyceeSpent, kSpent);
  EXPECT_TRUE(can(Command::CS_WeekFundSign));
  // The list is made once, before the first round, so both early times are counted from the start
  // and not from the now that has moved on. The same wrong time comes twice, then the year 2000.
  for (int32_t now = clock.seconds();
       const int32_t wrong : {now - behind, now - behind, kYear2000}) {
    clock.set(wrong);
    realm.passTime();
    realm.arrive(player());
    // These requests make the server look at his gifts and his fund while the time is wrong.
    for (const Command look : {Command::CS_QueryRankGfit, Command::CS_WeekFundInfo})
      EXPECT_TRUE(can(look));
    pass(kHour);
    // The right time went on during the wrong hour. Three rounds make three hours, so even a start
    // at 20:00 ends at 23:00, on the day he paid.
    clock.set(now += kHour);
    realm.passTime();
    realm.arrive(player());
    const int32_t today = Clock::beginOf(clock.day());
    EXPECT_EQ(server::yuanPaid(player(), today, today + Clock::kDay), kYuan);
    EXPECT_EQ(timesOn(player(), Deed::SyceeSpent, clock.day()), kSpent);
    // A few hours back can lead to the day before, which then counts as his first: eight hours
    // before 01:00 it is 17:00 of the previous day.
    EXPECT_LE(dayOfPlayer(player()), behind < Clock::kDay ? 2 : 1);
  }
  EXPECT_TRUE(can(Command::CS_RankGift, kGift));
  EXPECT_TRUE(can(Command::CS_NewYearMultiRechargeAward, kForAll));
  pass(Clock::kDay);
  EXPECT_TRUE(can(Command::CS_WeekFundSign));
}

// He buys all offers of two days, which is the way to a rebate, and recharges for it.
TEST_F(TimeTest, ARebateComesBackWithTheClock) {
  constexpr int kLevel = 40, kSix = 3, kHour = 3600;
  reachLevel(kLevel);
  give(EM_ResourceType::Money, eUserAttr_Sycee, 100'000);
  int day = kSaturday + 1;
  // day is shared between the calls, so the second call goes on with the next two days. Not each
  // offer has to succeed; their answers are ignored.
  const auto goWholeWay = [&] {
    for (const int end = day + 2; day < end; ++day) {
      goTo(day);
      realm.passTime();
      EXPECT_EQ(ask(Command::CS_DiscountPropInfo), OR_Succeed);
      for (int32_t offer = 1; offer <= 10; ++offer) ask(Command::CS_DiscountProp, offer);
    }
    EXPECT_EQ(ask(Command::CS_DiscountRechargeInfo), OR_Succeed);
  };
  goWholeWay();
  const int32_t before = clock.seconds();
  goWholeWay();  // the first one has run out
  server::receivePayment(player(), kSix);
  const int32_t now = clock.seconds();
  // First back to an hour after the first way was finished, then to an hour after the payment. The
  // rebate paid for on the second way must still be there.
  for (const int32_t time : {before + kHour, now + kHour}) {
    clock.set(time);
    realm.passTime();
  }
  EXPECT_EQ(ask(Command::CS_DsicountRecharge), OR_Succeed);
}

constexpr int kNewYearsEve = 20'818;  // 2026
// The first two start on the 27th of January. Thirty days lead into the next month, while eight
// hours stay within the day. From the first of February eight hours ahead stay within the day, but
// eight hours back lead into January. The last two cross midnight, into a new month and into a new
// year.
INSTANTIATE_TEST_SUITE_P(Jumps, ClockSetBackTest,
                         testing::Values(Jump{"Month", 20'480, 18, 30 * 24},
                                         Jump{"Hours", 20'480, 11, 8},
                                         Jump{"FirstHourOfAMonth", 20'485, 1, 8},
                                         Jump{"LastEveningOfAMonth", 20'484, 20, 5},
                                         Jump{"LastEveningOfAYear", kNewYearsEve, 20, 5}),
                         [](const auto& jump) { return jump.param.name; });

}  // namespace

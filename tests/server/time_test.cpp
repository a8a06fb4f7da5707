// How the local server counts days, weeks and months, and what a player finds who comes back after
// one of them.
#include "framework/util/zip_tools.h"
#include "net/messages/shop.h"
#include "server/deeds.h"
#include "server/game_data.h"
#include "server/months.h"
#include "server/people/soon.h"
#include "server/today.h"
#include "support/realm_test.h"
#include "tables/events/new_year_multi_recharge_award.h"

namespace {

using server::Clock;
using server::Deed;
using Command = SocketCommand;

struct Visits {
  int32_t times = 0;
  FIELDS(times)
};

struct TimeTest : test::RealmTest {
  static constexpr int kSaturday = 20'484;  // the 31st of January 2026

  TimeTest() { goTo(kSaturday); }
  void goTo(int day, int seconds = 0) { clock.set(Clock::beginOf(day) + seconds); }
};

TEST_F(TimeTest, CountsBeginAnewWithTheirPeriod) {
  using server::thisMonth, server::thisWeek, server::today, server::yesterday;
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
  goTo(kSaturday, Clock::kDay - 1);
  visit();
  EXPECT_EQ(counts(), (std::array{2, 0, 2, 2, 2}));
  goTo(kSaturday + 1);
  EXPECT_EQ(counts(), (std::array{0, 2, 2, 0, 0})) << "the first of February is a Sunday";
  visit();
  goTo(kSaturday + 2);
  EXPECT_EQ(counts(), (std::array{0, 1, 0, 1, 0}));
  goTo(kSaturday + 4);
  EXPECT_EQ(counts(), (std::array{0, 0, 0, 1, 0})) << "yesterday he was not there";
  int32_t day = 0;
  EXPECT_TRUE(server::isNewDay(day, player()));
  EXPECT_FALSE(server::isNewDay(day, realm));
}

TEST_F(TimeTest, DeedsAreToldForADayOrSinceOne) {
  const auto fight = [&](int times) { server::note(player(), Deed::ArenaFight, times); };
  fight(3);
  goTo(kSaturday + 2);
  fight(4);
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight), 7);
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight, kSaturday + 1), 4);
  EXPECT_EQ(timesOn(player(), Deed::ArenaFight, kSaturday), 3);
  EXPECT_EQ(timesOn(player(), Deed::ArenaFight, kSaturday + 1), 0);
  EXPECT_EQ(timesOf(player(), Deed::ArenaWin), 0);
  goTo(kSaturday + 1 + server::Deeds::kDaysKept);
  fight(1);
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight, kSaturday), 5) << "older days are forgotten";
  EXPECT_EQ(timesOf(player(), Deed::ArenaFight), 8);
}

struct Greets {
  int32_t who = 0;
  FIELDS(who)
};

TEST_F(TimeTest, WhatIsPlannedHappensOnceAlsoWhileNobodyIsThere) {
  std::vector<int32_t> greeted;
  server::whenDue<Greets>(realm, [&](const Greets& act) {
    greeted.push_back(act.who);
    if (act.who == 1) server::soon(realm, Greets{2}, 5, 5);  // what happens may plan more
  });
  server::soon(realm, Greets{1}, 10, 60);
  server::soon(realm, Greets{3}, 400, 500);
  goTo(kSaturday, 9);
  realm.passTime();
  EXPECT_TRUE(greeted.empty());
  goTo(kSaturday, 61);
  realm.passTime();
  EXPECT_EQ(greeted, (std::vector{1}));
  realm.hurry();
  EXPECT_EQ(greeted, (std::vector{1, 3, 2}));
  goTo(kSaturday + 400);
  realm.passTime();
  EXPECT_EQ(greeted.size(), 3U);
}

TEST_F(TimeTest, FestivalsAreDatedForTheMonth) {
  const std::string_view text = "a@20000101@20000201@x20000115@120000101@200001011@b";
  const Bytes packed =
      ZipTools::ccCompress({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
  constexpr int32_t kDecember = 2026 * 12 + 11;
  const std::vector<uint8_t> dated = ZipTools::ccUnCompress(server::datedFor(kDecember, packed));
  EXPECT_EQ(std::string(dated.begin(), dated.end()),
            "a@20261201@20270101@x20261215@120000101@200001011@b");
  const Bytes noise{1, 2, 3};
  EXPECT_EQ(server::datedFor(kDecember, noise), noise);
}

// After a day, a month and a year he can do again what he may do once a day, and finds what is his.
TEST_F(TimeTest, WhoComesBackFindsHisDayBegunAnew) {
  constexpr int kEnergyPill = 1, kOne = 1;  // row of the item shop
  give(EM_ResourceType::Money, eUserAttr_Sycee, 100'000);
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
    EXPECT_EQ(buyAll(), 0);
    EXPECT_EQ(praise(), eOR_TimesLimit);
    goTo(clock.day() + days);
    realm.passTime();
    realm.arrive(player());
    EXPECT_EQ(praise(), OR_Succeed) << days;
    EXPECT_EQ(buyAll(), aDay) << days;
    EXPECT_EQ(timesOn(player(), Deed::Login, clock.day()), 1);
    const int month = clock.month();
    EXPECT_EQ(server::gameData().m_NewYearMultiRechargeAwardSC.f_GetSC(1)->iTimeBeg,
              month / 12 * 10'000 + (month % 12 + 1) * 100 + 1)
        << "festivals come anew each month";
  }
}

}  // namespace

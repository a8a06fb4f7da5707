// Sums of what the player has paid, by dates and windows of time.
#include "shop/pay/recharge_pool.h"

#include "framework/util/math.h"
#include "support/pools_test.h"

namespace {

// Payments are pushed as the server would send them, and the pool is asked for their sums. Records
// hold a tier and a time, no amount, so the money comes from the tier: 25, 6 and 30 here, and
// nothing for an unknown one. The clock is set to noon first, because "today" depends on it. The
// number of logins decides how a further list is taken.
constexpr uint8_t kCard = 1, kSix = 3, kThirty = 4, kUnknown = 99;  // tiers; the card costs 25

struct RechargePoolTest : test::PoolsTest {
  using Payments = std::vector<CMsg_SC_PccaccyRecordInfoNode>;
  RechargePool& paid = *pools().m_RechargePool;

  static int at(int year, int month, int day, int hour) {
    return static_cast<int>(ccMath::f_Time_String2Int(year, month, day, hour, 0, 0));
  }
  const int now = at(2027, 3, 5, 12);

  RechargePoolTest() { time(now); }
  void tell(const Payments& payments) {
    push(SocketCommand::SC_RechargeRecord,
         messageBody(SocketCommand::SC_RechargeRecord, std::span(payments)));
  }
};

TEST_F(RechargePoolTest, SumsByWholeDates) {
  // One is on the same day a year before, the other just 13 hours ago but on another date.
  // Comparing days without the year, or counting back 24 hours, would give wrong sums.
  const int lastYear = at(2026, 3, 5, 12), yesterday = at(2027, 3, 4, 23);
  tell({{kSix, lastYear}, {kThirty, yesterday}, {kCard, now}, {kUnknown, now}});
  EXPECT_EQ(paid.f_GetAllRechageMoney(), 61);
  EXPECT_EQ(paid.f_GetAllRechageMoneyToday(), 25);
  EXPECT_EQ(paid.f_GetDayRechageMoneyMax({2027, 3, 5}), 25);
  EXPECT_EQ(paid.f_GetDayRechageMoneyMax({2026, 3, 5}), 6);
  // The start of a window belongs to it and its end doesn't, so yesterday's 30 are left out.
  EXPECT_EQ(paid.f_GetAllRechageMoney({lastYear, yesterday}), 6) << "without the last second";
  EXPECT_EQ(paid.f_GetAllRechageMoney({yesterday, now + 1}), 55);
  EXPECT_TRUE(paid.f_GetIsSingleRecharge(30, {yesterday, now}));
  // The 25 were paid exactly at the end of the window.
  EXPECT_FALSE(paid.f_GetIsSingleRecharge(25, {yesterday, now}));
  EXPECT_TRUE(paid.f_GetMonthCard(kCard));
  EXPECT_FALSE(paid.f_GetMonthCard(2));
}

TEST_F(RechargePoolTest, EachLoginBringsTheWholeListAnew) {
  session().m_iLogins = 1;
  tell({{kSix, now}});
  tell({{kSix, now}});
  EXPECT_EQ(paid.f_GetAllRechageMoney(), 12) << "two in one second are two";
  session().m_iLogins = 2;
  // The two old payments come again and must not be added to the 12 already known: 6 + 6 + 30 =
  // 42.
  tell({{kSix, now}, {kSix, now}, {kThirty, now}});
  EXPECT_EQ(paid.f_GetAllRechageMoney(), 42);
  session().m_iLogins = 3;
  tell({{kThirty, now}});
  EXPECT_EQ(paid.f_GetAllRechageMoney(), 72) << "a new one alone";
}

TEST_F(RechargePoolTest, TiersAreCounted) {
  EXPECT_EQ(paid.f_GetTimes(kSix), 0);
  SC_RechargeHistory history;
  history.nodes[0] = {kSix, 2};
  push(SocketCommand::SC_RechargeHistory, history);
  // An empty history doesn't wipe out what is known.
  push(SocketCommand::SC_RechargeHistory, SC_RechargeHistory{});
  EXPECT_EQ(paid.f_GetTimes(kSix), 2);
}

}  // namespace

// Payments of the store, until the server has confirmed them: nothing is lost, and nothing counts
// twice.
#include "shop/pay/pay_settlement.h"

#include <gtest/gtest.h>

#include <map>

#include "net/messages/result_codes.h"

namespace {

using enum EM_PccaccyResult;
using Order = PaySettlement::Order;

// Clock, server and player are all played by the test, so hours pass at once and each answer comes
// when the test gives it. The settlement sets its timers through after, sends requests through ask
// and reports the end of an order through over. Tests add orders, let time pass and reply by hand,
// then compare two texts: what was asked and when, and what the player was told.
struct PaySettlementTest : testing::Test {
  // --- The clock ---
  double now = 0;
  // Timers that fall due at the same moment keep the order in which they were set.
  std::multimap<double, ccCallback> timers;
  void pass(double seconds) {
    const double end = now + seconds;
    while (!timers.empty() && timers.begin()->first <= end) {
      // The clock stops at each timer, so that one set by a callback counts from there and still
      // runs if it falls into the same span. The timer is taken out before its call, which may add
      // others.
      now = timers.begin()->first;
      const ccCallback due = timers.begin()->second;
      timers.erase(timers.begin());
      due({});
    }
    now = end;
  }

  // --- The server ---
  std::string asked;  // "store-1@0.1 "
  ccCallback answer;
  // The answer is emptied before it is called, because the call may send the next request at once
  // and store a new one.
  void reply(int result) { std::exchange(answer, {})(result); }
  void ask(const Order& order, ccCallback onAnswer) {
    EXPECT_FALSE(answer) << "one request at a time";
    // Times are written in tenths of a second, rounded: 0.1 becomes 1, and 6 becomes 60.
    asked += formatted("{0}@{1} ", order.id, static_cast<int>(now * 10 + 0.5));
    answer = std::move(onAnswer);
  }

  std::string told;  // what the player hears
  PaySettlement orders{
      {.after = [this](double seconds,
                       ccCallback then) { timers.emplace(now + seconds, std::move(then)); },
       .ask = [this](const Order& order, ccCallback onAnswer) { ask(order, std::move(onAnswer)); },
       .over = [this](const Order& order,
                      int result) { told += formatted("{0}:{1} ", order.id, result); }}};
};

TEST_F(PaySettlementTest, TheStoreMayTellTheServerLater) {
  orders.f_Add({Success, 4, "a"});
  EXPECT_FALSE(orders.f_IsAwaited()) << "the player goes on";
  pass(1);
  reply(eOR_ParamErr);
  pass(5);
  // The refusal came at 1 second and the next try 5 seconds later, hence a@60.
  reply(OR_Succeed);
  EXPECT_EQ(asked, "a@1 a@60 ");
  EXPECT_EQ(told, "a:0 ");
}

TEST_F(PaySettlementTest, WhatFallsDueMeanwhileWaitsItsTurn) {
  orders.f_Add({Success, 4, "a"});
  orders.f_Add({Success, 5, "b"});
  orders.f_Add({UnsettledPay, 3, "c"});
  pass(1);
  // "a" and "b" were due at 0.1 but had to wait for the answer to "c". Each reply sends the next
  // one, still at second 1.
  reply(OR_Succeed);
  reply(OR_Succeed);
  reply(OR_Succeed);
  EXPECT_EQ(asked, "c@0 a@10 b@10 ");
  EXPECT_EQ(told, "c:0 a:0 b:0 ");
}

TEST_F(PaySettlementTest, AnOrderIsSettledOnce) {
  orders.f_Add({UnsettledPay, 4, "a"});
  orders.f_Add({Success, 4, "a"});
  reply(OR_Succeed);
  // An order that is settled is remembered by its id, whichever result it is reported with again.
  orders.f_Add({Success, 4, "a"});
  orders.f_Add({UnsettledPay, 4, "a"});
  pass(100);
  EXPECT_EQ(told, "a:0 ");
  EXPECT_FALSE(orders.f_IsAwaited());
}

TEST_F(PaySettlementTest, WhatTheServerDoesNotKnowIsGivenUpAndMayComeAgain) {
  orders.f_Add({UnsettledPay, 4, "a"});
  for (int i = 0; i < 4; ++i) {
    EXPECT_TRUE(orders.f_IsAwaited());
    // The wait starts with the refusal, not with the request: refused at 0, 15 and 30 seconds, it
    // is asked again at 3, 20 and 45. The fourth refusal ends it.
    reply(eOR_ParamErr);
    pass(15);
  }
  EXPECT_EQ(asked, "a@0 a@30 a@200 a@450 ") << "after 3, 5 and 15 seconds";
  EXPECT_EQ(told, formatted("a:{0} ", static_cast<int>(eOR_ParamErr)));
  EXPECT_FALSE(orders.f_IsAwaited());

  orders.f_Add({UnsettledPay, 4, "a"});  // the next login lists it again
  reply(OR_Succeed);
  EXPECT_TRUE(told.ends_with("a:0 "));
}

TEST_F(PaySettlementTest, TwoWithoutAStoreAreTwo) {
  // Without an id there is nothing to tell them apart by, so both are sent. Cancelled and failed
  // ones never reach the server.
  orders.f_Add({Whitelist, 3});
  orders.f_Add({Whitelist, 3});
  orders.f_Add({Cancel, 3, "x"});
  orders.f_Add({Failed, 3, "y"});
  reply(OR_Succeed);
  // Unlike eOR_ParamErr, this refusal is final at once.
  reply(eOR_TimesLimit);
  pass(100);
  EXPECT_EQ(told, formatted(":0 :{0} ", static_cast<int>(eOR_TimesLimit)));
}

}  // namespace

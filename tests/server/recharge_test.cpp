// What payments bring, and the orders of a store that somebody has to ask for.
#include "net/codec/socket_buf.h"
#include "server/payments.h"
#include "support/realm_test.h"

namespace {

// Buys tiers by request and settles orders that a store has reported, then compares ingots, vip
// points and yuan paid. Each step builds on the purchases before it.
constexpr int kMonthCard = 1, kSixYuan = 3;

struct RechargeTest : test::RealmTest {
  int sycee() { return player().attribute(eUserAttr_Sycee); }
  int vip() { return player().attribute(eUserAttr_Vip); }
  int32_t settle(const char* order) { return ask(SocketCommand::CS_PaySDK, FixedField{order, 33}); }
};

TEST_F(RechargeTest, TheFirstPurchaseOfATierBringsMore) {
  const int before = sycee();
  EXPECT_EQ(ask(SocketCommand::CS_Recharge, kSixYuan), OR_Succeed);
  // 60 for the tier and 60 more for its first purchase; the next one brings 60 + 6, so 186 in all.
  EXPECT_EQ(sycee(), before + 60 + 60);
  EXPECT_EQ(ask(SocketCommand::CS_Recharge, kSixYuan), eOR_TimesLimit) << "free once a day";
  clock.set(clock.seconds() + server::Clock::kDay);
  EXPECT_EQ(ask(SocketCommand::CS_Recharge, kSixYuan), OR_Succeed);
  EXPECT_EQ(sycee(), before + 120 + 60 + 6);
  // Two purchases count 60 each, so what comes on top earns no vip points.
  EXPECT_EQ(vip(), 120);

  EXPECT_EQ(ask(SocketCommand::CS_Recharge, kMonthCard), OR_Succeed);
  EXPECT_EQ(sycee(), before + 186) << "it pays day by day";
  EXPECT_EQ(vip(), 370);
  EXPECT_EQ(ask(SocketCommand::CS_Recharge, 99), eOR_ParamErr);
}

TEST_F(RechargeTest, AnOrderIsSettledOnce) {
  const int before = sycee();
  EXPECT_NE(settle("store-1"), OR_Succeed) << "the store has not told yet";
  server::receiveOrder(player(), "store-1", kSixYuan);
  EXPECT_EQ(settle("store-1"), OR_Succeed);
  server::receiveOrder(player(), "store-1", kSixYuan);
  EXPECT_EQ(settle("store-1"), OR_Succeed);
  // Told twice and settled twice, the order still pays 60 + 60 once; another payout would add to
  // it.
  EXPECT_EQ(sycee(), before + 120);
  EXPECT_EQ(server::yuanPaid(player(), 0, clock.seconds() + 1), 6);
}

}  // namespace

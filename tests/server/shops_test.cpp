// The shops of the local server: limits, prices that rise, stores that draw their goods anew, and
// what VIP levels bring.
#include "server/payments.h"
#include "support/realm_test.h"

namespace {

using enum EM_ResourceType;

constexpr int kToken = 203;  // pays for a refresh

// Level and sycee are plentiful, so a refusal in these tests comes from the rule under test and
// not from an empty purse. The sycee are given and not paid for, and so bring no VIP level.
struct ShopsTest : test::RealmTest {
  ShopsTest() {
    reachLevel(60);
    give(Money, eUserAttr_Sycee, 100'000);
  }
  int sycee() { return player().attribute(eUserAttr_Sycee); }
};

TEST_F(ShopsTest, PricesRiseWithEachPurchaseAndStartAnewEachDay) {
  constexpr int kEnergyPill = 1, kGoods = 200;  // row of the shop, and what it sells
  // Read before the refused request for three. The 100 sycee and two pills below therefore also
  // show that a refusal takes nothing and sells no part of the order.
  const int before = sycee(), had = have(kGoods);
  EXPECT_EQ(ask(SocketCommand::CS_ShopResourceBuy, kEnergyPill, 3), eOR_TimesLimit);
  EXPECT_EQ(ask(SocketCommand::CS_ShopResourceBuy, kEnergyPill, 2), OR_Succeed);
  EXPECT_EQ(before - sycee(), 100);
  EXPECT_EQ(have(kGoods), had + 2);
  // Counts pills and not requests: one request for two of them makes 2.
  EXPECT_EQ(server::timesOf(player(), server::Deed::EnergyPillBought), 2);
  EXPECT_EQ(ask(SocketCommand::CS_ShopResourceBuy, kEnergyPill, 1), eOR_TimesLimit);
  // The day's limit is already reached, yet a negative number is answered as a wrong parameter.
  EXPECT_EQ(ask(SocketCommand::CS_ShopResourceBuy, kEnergyPill, -1), eOR_ParamErr);
  clock.set(clock.seconds() + server::Clock::kDay);
  EXPECT_EQ(ask(SocketCommand::CS_ShopResourceBuy, kEnergyPill, 1), OR_Succeed);
}

TEST_F(ShopsTest, ShopsTakeTheirOwnMoneyUpToTheLimit) {
  constexpr int16_t kTickets = 5, kLadderAward = 14;  // three a day; one for ever
  // He has no fame yet. The sycee he was given are no help in this shop.
  EXPECT_EQ(ask(SocketCommand::CS_Reputation, kTickets), eOR_ResLimit);
  give(Money, eUserAttr_Fame, 10'000);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(ask(SocketCommand::CS_Reputation, kTickets), OR_Succeed);
  EXPECT_EQ(ask(SocketCommand::CS_Reputation, kTickets), eOR_SellOut);
  EXPECT_EQ(ask(SocketCommand::CS_Reputation, kLadderAward), OR_Succeed);
  clock.set(clock.seconds() + server::Clock::kDay);
  EXPECT_EQ(ask(SocketCommand::CS_Reputation, kTickets), OR_Succeed);
  // The new day brings back the daily goods but not those that are sold once for ever.
  EXPECT_EQ(ask(SocketCommand::CS_Reputation, kLadderAward), eOR_SellOut);

  give(Money, eUserAttr_CrossServerScore, 1000);
  // Eleven are refused as a whole because of the limit. Ten cost 400 of the 1000, so eleven would
  // have been no question of money.
  EXPECT_EQ(ask(SocketCommand::CS_ShopCrossServBuy, 1, 11), eOR_SellOut);
  EXPECT_EQ(ask(SocketCommand::CS_ShopCrossServBuy, 1, 10), OR_Succeed);
  EXPECT_EQ(player().attribute(eUserAttr_CrossServerScore), 600);
}

TEST_F(ShopsTest, AStoreSellsEachOfItsSixOnceAndIsRefreshed) {
  constexpr uint8_t kAwakening = 2;
  // The clock goes from 06:00 to 10:00, back to 05:00 and on to 07:00, all within one day.
  clock.set(server::Clock::beginOf(clock.day()) + 6 * 3600);  // the day does not end meanwhile
  give(Money, eUserAttr_GodSoul, 1000);
  const auto buy = [&](uint8_t place) {
    return ask(SocketCommand::CS_ShopRandBuy, kAwakening, place);
  };
  EXPECT_EQ(buy(0), OR_Succeed) << "one of the four that are always there";
  EXPECT_EQ(player().attribute(eUserAttr_GodSoul), 990);
  EXPECT_EQ(buy(0), eOR_SellOut);
  // The six places are numbered 0 to 5.
  EXPECT_EQ(buy(6), eOR_ParamErr);

  const auto refresh = [&] { return ask(SocketCommand::CS_ShopRandRefresh, kAwakening); };
  // Ten refreshes are free. Afterwards place 0, which was sold out, can be bought again.
  for (int i = 0; i < 10; ++i) EXPECT_EQ(refresh(), OR_Succeed);
  EXPECT_EQ(buy(0), OR_Succeed);
  give(Good, kToken, 1);
  const int before = sycee(), tokens = have(kToken);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(refresh(), OR_Succeed);
  EXPECT_EQ(refresh(), eOR_TimesLimit);
  // After the free ones a refresh takes a token while there is one, and otherwise 20 sycee. With a
  // single token, five refreshes cost (5 - 1) * 20 = 80.
  EXPECT_EQ(before - sycee(), (5 - tokens) * 20);
  // A free refresh comes back every 7200 seconds, so four hours bring two and the third request is
  // refused.
  clock.set(clock.seconds() + 2 * 7200);
  EXPECT_EQ(refresh(), OR_Succeed) << "free ones come back";
  EXPECT_EQ(refresh(), OR_Succeed);
  EXPECT_EQ(refresh(), eOR_TimesLimit);
  clock.set(clock.seconds() - 5 * 3600);
  // With this question the store meets the earlier time, 05:00. Two hours later it is 07:00, still
  // before the last refresh at 10:00, and yet one has come back.
  ask(SocketCommand::CS_ShopRandInfo, kAwakening);
  clock.set(clock.seconds() + 7200);
  EXPECT_EQ(refresh(), OR_Succeed) << "also when the clock was set back";
}

TEST_F(ShopsTest, VipLevelsBringPacksAndGifts) {
  constexpr int kFirstPack = 1, kNextPack = 2;
  EXPECT_EQ(ask(SocketCommand::CS_ShopGiftBuy, kFirstPack), OR_Succeed);
  EXPECT_EQ(ask(SocketCommand::CS_ShopGiftBuy, kFirstPack), eOR_TimesLimit);
  // The first pack needs no VIP level, the second does. The smallest payment below is enough for
  // it.
  EXPECT_EQ(ask(SocketCommand::CS_ShopGiftBuy, kNextPack), eOR_VipLimit);
  EXPECT_EQ(ask(SocketCommand::CS_FirstRecharge, 1), eOR_ParamErr);

  constexpr int kSixYuan = 3;
  server::receivePayment(player(), kSixYuan);
  EXPECT_EQ(ask(SocketCommand::CS_ShopGiftBuy, kNextPack), OR_Succeed);
  EXPECT_EQ(ask(SocketCommand::CS_FirstRecharge, 1), OR_Succeed);
  EXPECT_EQ(ask(SocketCommand::CS_FirstRecharge, 1), eOR_TimesLimit);
  // The payment brought him to level 1, whose gift he may take once. That of level 2 stays closed.
  EXPECT_EQ(ask(SocketCommand::CS_VipGift, uint8_t{2}), eOR_VipLimit);
  EXPECT_EQ(ask(SocketCommand::CS_VipGift, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(ask(SocketCommand::CS_VipGift, uint8_t{1}), eOR_TimesLimit);
}

}  // namespace

// What the pages of shops and VIP levels show of what the server tells.
#include "engine/ui/label.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "shop/buy_page.h"
#include "shop/random/shop_store_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "shop/vip/vip_gift_pool.h"
#include "support/pages_test.h"
#include "support/team_test.h"

namespace {

using enum EM_ResourceType;

// The clock stands at a fixed second, so the countdowns below can be given as exact texts.
struct ShopPagesTest : test::WithPages<test::TeamTest> {
  ShopPagesTest() {
    ownHeroes({kLeader}, 50);
    time(1'700'000'000);
  }
};

TEST_F(ShopPagesTest, TheStoreShowsWhatIsSoldAndWhenARefreshComesBack) {
  const auto open = [] { ccUIManage::f_Open("ShopCommonPage", EM_ShopType::Awake); };
  open();
  EXPECT_FALSE(page("ShopCommonPage")->f_GetObject("Offers")->active());
  const int now = static_cast<int>(session().f_GetServerTime());
  const auto tell = [&](int16_t free, int lastTime) {
    // The goods have places 0 to 5. Written with six digits the mask is 000101, its first digit
    // belonging to place 0: place 2 can still be bought, place 5 has been.
    push(SocketCommand::SC_ShopRandInfo,
         SC_ShopRandInfo{.eRandShop = 2,
                         .freeTimes = free,
                         .lastTime = lastTime,
                         .buyMask = 101,
                         .goodsId = {201, 202, 203, 9999, 205, 206}});
    answer(SocketCommand::CS_ShopRandInfo);
  };
  tell(10, now);
  const auto slot = [](int place) {
    return page("ShopCommonPage")->f_GetObject("Item" + std::to_string(place));
  };
  EXPECT_TRUE(slot(2)->child("BtnBuy")->active());
  EXPECT_FALSE(slot(3)->active()) << "this client does not know what it is";
  EXPECT_TRUE(slot(5)->child("HasBuy")->active());
  EXPECT_EQ(text("ShopCommonPage", "LabelTimesLeft"), "免费刷新次数：10/10（已满）");
  open();
  // A free refresh takes 7200 seconds to come back: after 7000 of them 200 are left, which is
  // 00:03:20.
  tell(3, now - 7000);
  EXPECT_EQ(text("ShopCommonPage", "LabelTimesLeft"), "免费刷新次数：3/10（00:03:20）");
  open();
  // 8000 seconds are more than the 7200, so no countdown stands behind the number.
  tell(3, now - 8000);
  EXPECT_EQ(text("ShopCommonPage", "LabelTimesLeft"), "免费刷新次数：3/10") << "and asks no more";
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(ShopPagesTest, NobodyChoosesMoreThanHeCanPay) {
  own(eUserAttr_Sycee, 130);
  const auto priceOf = [](int count) {
    // The price is for the whole lot and grows faster than the count: 20 for one, 80 for two, 180
    // for three. With 130 to spend, two is the most.
    return AwardList{{Money, eUserAttr_Sycee, 20 * count * count}};
  };
  int bought = 0;
  ccUIManage::f_Open(BuyParam{.goods = {Good, 105, 1},
                              .priceOf = priceOf,
                              .onConfirmBuyCallback = [&](int count) { bought = count; }});
  const Handle<Node> count = page("BuyPage")->f_GetObject("Count");
  // Ten more are asked for, but the count stops at 2, whose price is 80.
  tap(count->child("BtnAddTen")->worldPosition().xy());
  EXPECT_EQ(page("BuyPage")->f_GetObject("TotalPrice")->child("Num")->get<Label>()->text(), "80");
  tap("BuyPage", "BtnConfirm");
  EXPECT_EQ(bought, 2);
}

TEST_F(ShopPagesTest, EachDigitIsAPack) {
  const ShopGiftPool& packs = *pools().m_ShopGiftPool;
  const auto tell = [&](int64_t mask) {
    push(SocketCommand::SC_ShopGiftInfo, SC_ShopGiftInfo{mask});
  };
  // The number has sixteen decimal digits, the leftmost for VIP 0 and the last for VIP 15. A 1
  // with fifteen zeros is one purchase at VIP 0; 21 is two at VIP 14 and one at VIP 15.
  tell(1'000'000'000'000'000);
  EXPECT_EQ(packs.f_GetForVip(0)->m_buyTimes, 1);
  tell(21);
  EXPECT_EQ(packs.f_GetForVip(0)->m_buyTimes, 0);
  EXPECT_EQ(packs.f_GetForVip(14)->m_buyTimes, 2);
  EXPECT_EQ(packs.f_GetForVip(15)->m_buyTimes, 1);
  EXPECT_EQ(packs.f_GetForVip(16), nullptr);
}

TEST_F(ShopPagesTest, TheGiftOfTheDayWaitsAgainTomorrow) {
  const auto waits = [] { return dots(EM_ReddotMsgType::VipGift); };
  push(SocketCommand::SC_VipGiftInfo, SC_VipGiftInfo{0});
  EXPECT_EQ(waits(), 0) << "VIP 0 has none";
  own(eUserAttr_Vip, 60);
  push(SocketCommand::SC_VipGiftInfo, SC_VipGiftInfo{0});
  EXPECT_EQ(waits(), 1);
  push(SocketCommand::SC_VipGiftInfo, SC_VipGiftInfo{1});
  EXPECT_EQ(waits(), 0);
  // No message comes from the server here: the event alone has to make the gift wait again.
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(waits(), 1);
}

}  // namespace

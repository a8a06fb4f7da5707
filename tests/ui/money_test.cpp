// What a player is offered who cannot pay, and the bar that shows what he has.
#include "ui/money.h"

#include "framework/game/events.h"
#include "net/messages/shop.h"
#include "shop/shop_resource_pool.h"
#include "support/destination_test.h"
#include "tables/game/base_goods.h"
#include "ui/ui_framwork.h"

namespace {

using enum EM_ResourceType;

constexpr int kEnergyPill = 200, kVigorPill = 201, kFreshToken = 203;

struct MoneyTest : test::DestinationTest {
  MoneyTest() {
    addPage("CommonUI/Tip/PayTipPage");
    addPage("CommonUI/UseGoodOnekeyPage");
    addPage("CommonUI/BuyGoodOnekeyPage");
    session().m_iNewServerTime(1'700'000'000);
    // Asking and answering belong together: without the answer the purchases of the day are
    // unknown, and offers would wait for it as they do after nextDay().
    pools().m_ShopResourcePool->f_GetNewShop({});
    shopHasAnswered();
  }
  // The event makes the counts of the day out of date, so the next offer has to ask the shop
  // first.
  static void nextDay() {
    gameEvents().f_Broadcast(MessageDef::TheNextDay);
    tick();
  }
  void shopHasAnswered(int32_t result = OR_Succeed) {
    answer(SocketCommand::CS_ShopResourceInfo, result);
  }
  void ownGoods(int id, int num) {
    // The same number serves as the id of the owned item and of its kind, so a second call for one
    // id changes the same item.
    push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{id, id, num}}, EM_Change::Gained);
  }
  void bought(EM_ResourceType type, int id, int16_t times) {
    // The server names rows of the shop and not goods, so the row is looked up first. It must
    // exist, as its id is read without a check.
    const auto goods = pools().m_ShopResourcePool->f_GetShopPoolDtByTypeAndId(type, id);
    push(SocketCommand::SC_ShopResourceInfo,
         std::vector<SC_ShopResourceInfo>{{static_cast<int32_t>(goods->iId()), times}},
         EM_Change::Changed);
  }
  // The result is ok if he can pay, followed by the pages and tips that came up. A bare ok thus
  // also proves that nothing was offered.
  std::string pay(const ResourceCommonDT& cost) {
    const std::string paid = UITool::f_IsEnough(cost) ? "ok" : "";
    return paid + happened();
  }
  std::string more(int money) {
    UITool::f_GetMore(money);
    return happened();
  }
};

TEST_F(MoneyTest, WhoHasEnoughIsAskedNothing) {
  own(eUserAttr_Sycee, 50);
  ownGoods(105, 3);
  EXPECT_EQ(pay({Money, eUserAttr_Sycee, 50}), "ok");
  // One sycee too few leads to the recharge question, while missing goods below only give a tip.
  EXPECT_EQ(pay({Money, eUserAttr_Sycee, 51}), "PayTipPage元宝不足，是否前往充值？");
  EXPECT_EQ(pay({Good, 105, 3}), "ok");
  EXPECT_EQ(pay({Good, 105, 4}), "法宝精炼石不足");
  // Of three goods he has the first. Only 106, the first that is missing, may be named, and 107
  // must not add a second tip.
  EXPECT_FALSE(UITool::f_IsEnough({{Good, 105, 3}, {Good, 106, 1}, {Good, 107, 1}}));
  EXPECT_EQ(happened(), ResourceCommonDT(Good, 106, 1).mName() + "不足");
}

TEST_F(MoneyTest, GoodsComeBeforeTheShop) {
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}), "BuyGoodOnekeyPage");
  // With a pill in the bag he is led to use it, and the page is told which one, 200. Without one
  // he is sent to buy.
  ownGoods(kEnergyPill, 1);
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}), "UseGoodOnekeyPage200");
  EXPECT_EQ(pay({Money, eUserAttr_Money, 1}), "BuyGoodOnekeyPage");
}

TEST_F(MoneyTest, ThePlusOffersMoreWhateverThePlayerHas) {
  own(eUserAttr_Money, 1'000'000);
  EXPECT_EQ(more(eUserAttr_Money), "BuyGoodOnekeyPage");
  ownGoods(kVigorPill, 1);
  // The effect is read from the table, so the limits below hold whatever a pill gives.
  const int pill = tables().m_BaseGoodsSC.f_GetSC(kVigorPill)->iEffectData;
  // One pill brings him to exactly 200, which is still allowed. With one point more he would end
  // at 201, so the pill is refused and he gets a tip.
  own(eUserAttr_Vigor, 200 - pill);
  EXPECT_EQ(more(eUserAttr_Vigor), "UseGoodOnekeyPage201");
  own(eUserAttr_Vigor, 201 - pill);
  EXPECT_EQ(more(eUserAttr_Vigor), "精力已达上限，请先消耗精力");
  own(eUserAttr_Sycee, 1'000'000);
  // The plus asks even a rich player, with a text that doesn't say he lacks anything.
  EXPECT_EQ(more(eUserAttr_Sycee), "PayTipPage是否前往充值，获得更多元宝？");
  EXPECT_EQ(more(eUserAttr_Fame), "声望不足") << "there is nothing to offer";
}

TEST_F(MoneyTest, AHigherVipLevelMayBuyMore) {
  // Two are the limit of the day at his present level, so the offer names the next level, which
  // allows three.
  bought(Good, kEnergyPill, 2);
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}),
            "PayTipPage今日体力丹购买次数已用完\n提升至VIP1每日可购买3次");
  own(eUserAttr_Vip, 999'999'999);  // the top level
  // At the top level there is no higher one to recommend, so only the tip remains. Paying adds
  // that energy is lacking, the plus leaves that out.
  bought(Good, kEnergyPill, 99);
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}), "体力不足，今日体力丹购买次数已用完");
  EXPECT_EQ(more(eUserAttr_Energy), "今日体力丹购买次数已用完");
}

TEST_F(MoneyTest, TheShopIsAskedWhatWasBoughtToday) {
  nextDay();
  // Nothing is shown yet, since the offer depends on counts that the shop has still to send.
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}), "");
  // The counts must arrive before the answer that ends the request, for the offer is made from
  // them at that moment.
  bought(Good, kEnergyPill, 2);
  shopHasAnswered();
  EXPECT_EQ(happened(), "PayTipPage今日体力丹购买次数已用完\n提升至VIP1每日可购买3次");

  nextDay();
  EXPECT_EQ(pay({Money, eUserAttr_Energy, 6}), "");
  // After a failed request the player hears of the lost connection, and no offer is made from
  // counts that nobody knows.
  shopHasAnswered(OR_Error_Disconnect);
  EXPECT_EQ(happened(), "网络中断，恢复后可看到是否成功");
}

TEST_F(MoneyTest, ShopRowsMayBeMissingOrEmpty) {
  // An empty row has no limits to look up, and asking for level 3 must give 0. The row is declared
  // before goods, which keeps a pointer to it.
  ShopResourceDT row;
  ShopResourcePoolDT goods;
  goods.m_Template = &row;
  EXPECT_EQ(goods.f_GetLimit(3), 0);
  // With no rows in the pool there is nothing to buy, so the plain tip must do for money as well
  // as for goods.
  pools().m_ShopResourcePool->f_Clear();
  EXPECT_EQ(more(eUserAttr_Money), "银币不足");
  EXPECT_EQ(more(kFreshToken), "刷新令不足");
}

TEST_F(MoneyTest, TheBarFollowsThePlayer) {
  own(eUserAttr_Sycee, 12'345'678);
  app.types().add<UIFramwork>("UIFramwork");
  const Handle<UIFramwork> page =
      make(
          "<page class='UIFramwork'><node name='Panel'><include path='UI/Common/FullPage'/>"
          "</node></page>")
          ->get<UIFramwork>();
  // The list mixes kinds of money with the id of goods, 107, and its order is that of the children
  // read by shown().
  page->f_ShowMoney({eUserAttr_Sycee, eUserAttr_Fame, 107});
  const Handle<Node> kinds = page->f_GetObject("TopMoney")->child("Kinds");
  const auto shown = [&](int kind) {
    return kinds->child(kind)->child("Count")->get<Label>()->text();
  };
  // Amounts this large are shown in units of 10,000 and cut, not rounded: 12,345,678 gives 1234.
  EXPECT_EQ(shown(0), "1234万");
  EXPECT_TRUE(kinds->child(0)->child("BtnAdd")->active());
  // Fame has no plus, as there is nothing to offer for it.
  EXPECT_FALSE(kinds->child(1)->child("BtnAdd")->active());
  own(eUserAttr_Sycee, 5);
  // The bar is redrawn with the tick and not at the moment of the change.
  tick();
  EXPECT_EQ(shown(0), "5");
  // The goods change while the page is held. The bar must show the new number once the page is
  // back.
  page->UI_HOLD();
  ownGoods(107, 9);
  tick();
  page->UI_UNHOLD();
  EXPECT_EQ(shown(2), "9");
}

}  // namespace

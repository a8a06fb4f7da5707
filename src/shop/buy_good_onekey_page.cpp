/*
 * Sells several of one item-shop good: price, remaining purchases and texts all come from the
 * record the page is opened with, and go to f_Sell as one BuyParam. Whoever cannot pay for even
 * one is sent to the recharge tip instead.
 */
#include "shop/buy_good_onekey_page.h"

#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/navigation.h"
#include "ui/tell_failure.h"

namespace {

// The page below may have told that there was too little.
void buy(int id, int count) {
  const auto bought = [] { ccUIManage::GetInstance().f_Redraw(); };
  pools().m_ShopResourcePool->f_Buy(id, count,
                                    UITool::f_Wait(bought, f_TellFailure("购买失败，code:")));
}

}  // namespace

void BuyGoodOnekeyPage::UI_OPEN(const Arg& data) {
  // CountWindow's opening and not BuyPage's, which would look for a BuyParam and not find it in
  // this record.
  CountWindow::UI_OPEN(data);
  const auto goods = data.object<ShopResourcePoolDT>();
  if (!goods) return MessageBox::ASSERT("BuyGoodOnekeyPage 必须传入 ShopResourcePoolDT");
  const int vip = pools().m_UserData->m_iVipLv(), left = goods->f_GetLeft(vip);
  // Holds goods by value, because the page keeps this function after UI_OPEN has returned.
  const auto priceOf = [goods](int count) { return goods->f_GetPrices(count); };
  // With none left the window still opens, and f_Sell starts it at 0.
  if (left > 0 && f_GetPayable(priceOf, 1) == 0) {
    UI_CLOSE({});
    UITool::f_OpenPage("PayTipPage", 0, "元宝不足去充值");
    return;
  }
  f_Sell({.goods = goods->f_GetGoods(),
          .priceOf = priceOf,
          .canBuyTimes = left,
          .buyHint = goods->f_GetLimit(vip) > 0 ? formatted("今日可购{0}次", left) : "",
          .onConfirmBuyCallback = {[id = goods->m_Template->iId](int count) { buy(id, count); }},
          .title = "购买",
          .limitTip = "该道具今日最大的可购买数量为:{0}",
          .moneyTip = "货币不足，最大的购买数量为:{0}"});
}

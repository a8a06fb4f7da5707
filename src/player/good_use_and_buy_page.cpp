/*
 * Shows one kind of goods, with one button to use a piece and one to buy a piece. Opening checks
 * the goods id, draws the page from the shop entry already in the pool, and then requests the shop
 * anew. Each button tests its conditions first and answers with a tip, or sends a request for a
 * single piece. Closing calls the handle that the opener passed in.
 */
#include "player/good_use_and_buy_page.h"

#include "engine/ui/sprite.h"
#include "framework/util/message_box.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

void GoodUseAndBuyPage::f_CustomAwake() {
  f_RegClickEvent("UseBtn", this, &GoodUseAndBuyPage::f_UseBtn);
  f_RegClickEvent("BuyBtn", this, &GoodUseAndBuyPage::f_BuyBtn);
  f_CloseBy({"CloseBtn", "CloseMask"});
}

void GoodUseAndBuyPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<GoodUseAndBuyPageParam>();
  if (!param) return MessageBox::ASSERT("道具购买使用界面参数错误");
  if (!tables().m_BaseGoodsSC.f_GetSC(param->m_iGoodId))
    return MessageBox::ASSERT("道具购买使用界面参数为不存在的道具Id:{0}", param->m_iGoodId);
  // Copied into the page, because the buttons and UI_CLOSE need it after this call has returned.
  m_Param = *param;
  ShopResourcePool& shop = *pools().m_ShopResourcePool;
  sold_ = shop.f_GetShopPoolDtByTypeAndId(EM_ResourceType::Good, m_Param.m_iGoodId);
  UpdateGUI();
  // Asked for after the first drawing, so the page does not stay blank meanwhile. A failure closes
  // it.
  shop.f_GetNewShop(f_Wait({}, {this, &GoodUseAndBuyPage::f_RequestShopFailed}));
}

void GoodUseAndBuyPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // The handle is taken out of the member before the call, so it cannot run a second time even if
  // it leads back into UI_CLOSE.
  std::exchange(m_Param.m_CallbackHandle, {})();
}

void GoodUseAndBuyPage::f_RequestShopFailed() {
  UITool::Ui_Trip("数据出错");
  UI_CLOSE({});
}

bool GoodUseAndBuyPage::isSoldOut() const {
  // A missing shop entry counts as sold out. The number left depends on the VIP level.
  return !sold_ || sold_->f_GetLeft(pools().m_UserData->m_iVipLv()) == 0;
}

void GoodUseAndBuyPage::UpdateGUI() {
  UITool::f_SetItem(f_GetObject("Good"), good());
  const int owned = pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(m_Param.m_iGoodId);
  f_GetObject<Sprite>("UseBtn")->grey(owned < 1);
  f_GetObject<Sprite>("BuyBtn")->grey(isSoldOut());
  f_GetObject("PriceLabel")->active(sold_ != nullptr);
  if (sold_)
    UITool::f_SetPrice(f_GetObject("PriceLabel"),
                       {EM_ResourceType::Money, eUserAttr_Sycee, sold_->f_GetPrice()});
}

void GoodUseAndBuyPage::f_UseBtn() {
  BaseGoodsPool& goods = *pools().m_BaseGoodsPool;
  const auto owned = goods.f_GetForData5(m_Param.m_iGoodId);
  if (!owned) return UITool::Ui_Trip(formatted("{0}已用完", good().mName()));
  const auto refill = UITool::f_GetRefill(m_Param.m_iGoodId);
  // pills is how many more fit under the limit. At 0 the player is told to spend some of the
  // resource first.
  if (refill && refill->pills == 0) return UITool::Ui_Trip("请消耗你的" + refill->name);
  goods.f_Use(owned->iId(), 1, 0,
              f_Wait([] { UITool::Ui_Trip("使用成功"); }, f_TipFailure("使用失败：code:")));
}

void GoodUseAndBuyPage::f_BuyBtn() {
  // This also covers an empty sold_, so it has to stay ahead of the price test, which dereferences
  // it.
  if (isSoldOut()) return UITool::Ui_Trip("购买次数已用完");
  if (pools().m_UserData->f_GetProperty(eUserAttr_Sycee) < sold_->f_GetPrice())
    return UITool::Ui_Trip("元宝不足");
  pools().m_ShopResourcePool->f_Buy(
      static_cast<int>(sold_->iId()), 1,
      f_Wait([] { UITool::Ui_Trip("购买成功"); }, f_TipFailure("购买失败：code:")));
}

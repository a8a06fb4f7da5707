/*
 * Runs every fixed-price shop on one page, driven by the shop's row. UI_OPEN looks the row up,
 * wires its tabs, shows the first one and then asks what has been bought. kind_ and tab_ point
 * into that row, so it must stay in place while the page uses it. UpdateGUI fills the shelf for
 * the current tab, and a tap there goes through OnItemBuyClick to f_Buy.
 */
#include "shop/multi/shop_muti_common_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/result_codes.h"
#include "shop/buy_page.h"
#include "shop/keeper.h"
#include "ui/money.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
constexpr int kLoadFailed = 386, kBuyFailed = 387, kAllBought = 390, kSoldOut = 396,
              kNotThere = 1931;

// Works on its own copy, so the goods keep their price for one: 50 and 3 with a count of 4 give
// 200 and 12.
AwardList times(AwardList things, int count) {
  for (ResourceCommonDT& thing : things) thing.mResourceNum *= count;
  return things;
}

}  // namespace

void ShopMutiCommonPage::f_CustomAwake() {
  f_RegClickEvent("BtnReturn", this, &ShopMutiCommonPage::f_GoBack);
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_FORCE_CLOSE,
                           {this, [this] {
                              if (kind_ && kind_->type == EM_ShopMutiType::Legion && f_IsOpen())
                                f_GoBack();
                            }});
}

void ShopMutiCommonPage::UI_OPEN(const Arg& data) {
  kind_ = f_GetShopKind(data.toInt());
  // The old tab may belong to another shop. Without a tab UpdateGUI does nothing until f_ShowTab
  // has chosen one.
  tab_ = nullptr;
  UIFramwork::UI_OPEN(data);
  if (!kind_) {
    UITool::Ui_Trip(kNotThere);
    return f_GoBack();
  }
  f_ShowMoney(kind_->money);
  f_SetText("Title", kind_->title);
  f_ShowKeeper(*this, kind_->keeper);
  // Buttons of the shop shown before may still be on; UpdateGUI turns on only those of this row.
  for (const Handle<Node>& tab : f_GetObject("TabGrid")->children()) tab->active(false);
  for (const ShopMutiTab& tab : kind_->tabs)
    f_RegClickEvent(tab.button, this, [this, &tab] { f_ShowTab(tab); });
  f_ShowFirstTab();
  f_Load();
}

void ShopMutiCommonPage::f_Load() {
  if (!f_IsOpen()) return;
  if (kind_->load)
    kind_->load(f_WaitOrGoBack(kLoadFailed));
  else
    UpdateGUI();
}

void ShopMutiCommonPage::f_ShowFirstTab() {
  // A row needs at least one tab, since front() of an empty list is undefined.
  f_GetObject<Toggle>(kind_->tabs.front().button)->on(true);
  f_ShowTab(kind_->tabs.front());
}

void ShopMutiCommonPage::f_ShowTab(const ShopMutiTab& tab) {
  tab_ = &tab;
  f_SetText("LabelHint", CommonTools::f_GetTransLanguage(tab.hint != 0 ? tab.hint : kind_->hint));
  UpdateGUI();
  f_GetObject<GoodsShelf>("Shelf")->f_ToStart();
}

void ShopMutiCommonPage::UpdateGUI() {
  if (!tab_) return;
  for (const ShopMutiTab& tab : kind_->tabs) f_GetObject(tab.button)->active(tab.isThere());
  f_GetObject<Layout>("TabGrid")->layOut();
  // A tab can vanish while it is open, as when its last goods are bought. f_ShowFirstTab comes
  // back here, so the first tab has to be one that stays.
  if (!tab_->isThere()) {
    UITool::Ui_Trip(kAllBought);
    return f_ShowFirstTab();
  }
  f_GetObject<GoodsShelf>("Shelf")->f_Show(kind_->goods(tab_->number),
                                           {this, &ShopMutiCommonPage::OnItemBuyClick});
}

void ShopMutiCommonPage::OnItemBuyClick(const ShopMutiGoods& goods) {
  if (!UITool::f_IsEnough(goods.prices)) return;
  if (!kind_->sellsMany) return f_Buy(goods, 1);
  // The callbacks run after this call has returned, so they hold copies of the goods and prices,
  // not the reference.
  ccUIManage::f_Open(
      BuyParam{.goods = goods.thing,
               .priceOf = [prices = goods.prices](int count) { return times(prices, count); },
               .onConfirmBuyCallback = {this, [=, this](int count) { f_Buy(goods, count); }}});
}

void ShopMutiCommonPage::f_Buy(const ShopMutiGoods& goods, int count) {
  const auto show = [bought = times({goods.thing}, count)] {
    ccUIManage::f_Open(GainAwardShowParam{bought});
  };
  const auto refused = [this](const Arg& code) {
    if (code.toInt() != eOR_SellOut)
      return UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kBuyFailed) +
                             UITool::f_GetReason(code.toInt()));
    // The number left on the shelf is out of date in this case, so it is loaded again; other
    // refusals only give their reason.
    UITool::Ui_Trip(kSoldOut);  // others of the legion were faster
    f_Load();
  };
  kind_->buy(goods.iId, count, f_Wait({this, show}, {this, refused}));
}

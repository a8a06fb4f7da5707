#include "shop/multi/shop_muti_common_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/have_num.h"
#include "ui/money.h"
#include "ui/open_systems.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

constexpr int kLoadFailed = 386, kBuyFailed = 387, kFirstLimit = 398, kNotThere = 1931;  // texts
constexpr int kAtOnce = 999999;  // nobody buys more
constexpr int kSeller = 11071;   // of the role-model table
constexpr const char* kTabs[] = {"BtnShop", "BtnPurpleEquip", "BtnRedEquip", "BtnAward"};

// What is still to be had, or what unlocks it.
std::string hintOf(const ShopMutiGoods& goods, const UITool::OpenCondition& condition) {
  if (!condition.isOpen) return condition.hint;
  if (!goods.hasLimit() || goods.isSoldOut() || goods.refresh > EM_ShopRefresh::Week) return "";
  return "[ff5e00]" + CommonTools::f_GetTransLanguage(kFirstLimit + static_cast<int>(goods.refresh),
                                                      goods.limit - goods.bought);
}

// So many he can pay for.
int payable(const ShopMutiGoods& goods) {
  int most = kAtOnce;
  for (const ResourceCommonDT& price : goods.prices)
    most = std::min(most, f_GetResourceHaveNum(price.mResourceType, price.mResourceId) /
                              std::max(price.mResourceNum, 1));
  return most;
}

}  // namespace

void ShopMutiCommonPage::f_CustomAwake() {
  f_RegClickEvent("BtnReturn", this, &ShopMutiCommonPage::f_GoBack);
  UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(kSeller));
}

void ShopMutiCommonPage::UI_OPEN(const Arg& data) {
  kind_ = f_GetShopKind(data.toInt());
  if (!kind_) {
    UITool::Ui_Trip(kNotThere);
    return f_GoBack();
  }
  UIFramwork::UI_OPEN(data);
  f_ShowMoney(kind_->money);
  f_SetText("Title", kind_->title);
  f_SetText("LabelHint", CommonTools::f_GetTransLanguage(kind_->hint));
  for (const char* tab : kTabs) f_GetObject(tab)->active(false);
  for (const auto& [button, number] : kind_->tabs) {
    f_GetObject(button)->active(true);
    f_RegClickEvent(button, this, [this, number = number] { f_ShowTab(number); });
  }
  f_GetObject<Layout>("TabGrid")->layOut();
  f_GetObject<Toggle>(kind_->tabs.front().button)->on(true);
  f_ShowTab(kind_->tabs.front().number);
  if (kind_->load) kind_->load(f_Wait({}, kLoadFailed));
}

void ShopMutiCommonPage::f_ShowTab(int number) {
  pageIndex_ = number;
  UpdateGUI();
  list_.f_ResetView();
}

void ShopMutiCommonPage::UpdateGUI() {
  constexpr int kPitch = 212, kPerLine = 2, kWidth = 690, kRows = 6;
  if (!kind_) return;
  list_.f_Show(kPitch, kPerLine, kWidth, kRows, f_GetObject("UIGridParent"),
               f_GetObject("ShopMutiItem"), kind_->goods(pageIndex_),
               {this, &ShopMutiCommonPage::OnItemUpdate});
}

void ShopMutiCommonPage::OnItemUpdate(Node& item, const ShopMutiGoods& goods) {
  const UITool::OpenCondition condition = UITool::f_CheckOpen(goods.openType, goods.openValue);
  const auto write = [&item](const char* label, const std::string& text) {
    setText(item, label, text);
  };
  UITool::f_SetItem(item.child("Cell"), goods.thing);
  write("BuyTimes", goods.hasLimit() ? formatted("（{0}/{1}）", goods.bought, goods.limit) : "");
  write("BuyLimit", hintOf(goods, condition));
  for (std::size_t i = 0; i < 2; ++i) {
    const Handle<Node> price = item.child("Price" + std::to_string(i + 1));
    price->active(i < goods.prices.size());
    if (i < goods.prices.size()) UITool::f_SetPrice(price, goods.prices[i]);
  }
  const Handle<Node> discount = item.child("Discount");
  discount->active(goods.discount >= 1 && goods.discount < 100);
  discount->getBelow<Label>()->text(UITool::f_GetDiscount(goods.discount) + "折");
  item.child("Lock")->active(!condition.isOpen);
  item.child("HasBuy")->active(condition.isOpen && goods.isSoldOut());
  item.child("BtnBuy")->active(condition.isOpen && !goods.isSoldOut());
  f_RegClickEvent(item.child("BtnBuy"), this, [=, this] { OnItemBuyClick(goods); });
}

void ShopMutiCommonPage::OnItemBuyClick(const ShopMutiGoods& goods) {
  if (!UITool::f_IsEnough(goods.prices)) return;
  if (!kind_->sellsMany) return f_Buy(goods, 1);
  const int most = payable(goods);
  ccUIManage::f_Open(MutiOperateParam{
      .goods = goods.thing,
      .canUserTimes = most,
      .startTimes = 1,
      .userHint = formatted("最多可购买{0}次", most),
      .onConfirmOperateCallback = {this, [=, this](int count) { f_Buy(goods, count); }},
      .title = "批量购买"});
}

void ShopMutiCommonPage::f_Buy(const ShopMutiGoods& goods, int count) {
  ResourceCommonDT bought = goods.thing;
  bought.mResourceNum *= count;
  const auto show = [bought] { ccUIManage::f_Open(GainAwardShowParam{{bought}}); };
  kind_->buy(goods.iId, count, f_Wait({this, show}, kBuyFailed));
}

/*
 * Runs the shop with its two tabs, drawing heroes and buying goods. The drawing is left to
 * RecruitPage, which is a part of this page and is refreshed from here; the goods are handled here
 * with ShopResourcePool. tab_ decides what UpdateGUI draws. A purchase goes from the shelf to
 * f_Ask, which tests and opens the window for the number, then to f_Buy, which sends the request
 * and shows the goods once it has succeeded.
 */
#include "shop/shop_page.h"

#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/result_codes.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "shop/buy_page.h"
#include "shop/keeper.h"
#include "shop/recruit_page.h"
#include "shop/shop_resource_pool.h"
#include "ui/money.h"
#include "ui/red_dots.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

enum Text {
  TitleOfBuying = 1097,
  LeftToday = 1098,
  NoRecruiting = 1103,
  NoGoods = 1104,
  BoughtEnough = 1105,
  TooFewSycee = 1106,
  BuyingFailed = 1107,
  NoneLeftToday = 1109,
};

constexpr int kNorAd = 206, kGenAd = 207;  // tickets
constexpr int kMerchant = 19081;           // of the role-model table

ShopResourcePool& shop() {
  return *pools().m_ShopResourcePool;
}

int vipLevel() {
  return pools().m_UserData->m_iVipLv();
}

// What the player's level has opened. Prices rise with what he has bought today.
std::vector<ShopMutiGoods> goodsOnSale() {
  // An empty shelf until the pool has its data, as the bought counts and prices would mean nothing
  // before.
  if (!shop().f_IsKnown()) return {};
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  std::vector<ShopMutiGoods> all;
  for (const ShopResourcePool::Ref& goods : shop().f_GetAll())
    if (goods->m_Template->iShowLv <= level)
      all.push_back({.iId = goods->m_Template->iId,
                     .thing = goods->f_GetGoods(),
                     .prices = goods->f_GetPrices(1),
                     .discount = goods->f_GetDiscount(),
                     .bought = goods->m_iBuyTimes,
                     .limit = goods->f_GetLimit(vipLevel()),
                     .refresh = EM_ShopRefresh::Day});
  return all;
}

const auto tellFailure = [](const Arg& code) {
  const int result = code.toInt();
  // Two refusals have messages of their own; the rest get the general text and the reason for the
  // code.
  if (result == eOR_TimesLimit) return UITool::Ui_Trip(BoughtEnough);
  if (result == eOR_Sycee) return UITool::Ui_Trip(TooFewSycee);
  UITool::Ui_Trip(CommonTools::f_GetTransLanguage(BuyingFailed) + UITool::f_GetReason(result));
};

}  // namespace

void ShopPage::f_CustomAwake() {
  f_RegClickEvent("BtnReturn", this, &ShopPage::f_GoBack);
  f_RegClickEvent("BtnCardShow", this,
                  [this] { ccUIManage::f_Open("CardShowPage", Handle(this)); });
  f_RegClickEvent("BtnRecruit", this, [this] { f_ShowTab(RecruitContent); });
  f_RegClickEvent("BtnProps", this, [this] { f_ShowTab(PropsContent); });
  f_ShowKeeper(*this, kMerchant);
}

void ShopPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The argument is either a row of goods, which opens their tab and then the window for buying
  // them, or the number of a tab. Numbers below PropsContent lead to recruiting.
  const auto wanted = data.object<ShopResourceDT>();
  const bool isForGoods = wanted || data.toInt() >= PropsContent;
  f_GetObject<Toggle>(isForGoods ? "BtnProps" : "BtnRecruit")->on(true);
  f_ShowTab(isForGoods ? PropsContent : RecruitContent);
  pools().m_ShopLotteryPool->f_GetLotteryShopInfo(f_Wait({}, NoRecruiting));
  // Keeps the id, with 0 for nothing wanted. f_Ask has to wait for the answer, because it needs
  // the record with today's purchases and prices.
  const auto ask = [this, id = wanted ? wanted->iId : 0] {
    if (id != 0) f_Ask(id);
  };
  shop().f_GetNewShop(f_Wait({this, ask}, NoGoods));
}

void ShopPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  // Other news must not trigger this: the heroes of a draw whose answer was lost are shown once
  // the line is back.
  if (data == Arg(MessageDef::TheLineIsBack))
    f_GetObject<RecruitPage>("ObjRecruitContent")->f_ShowLost();
}

void ShopPage::InitRaddot() {
  using enum EM_ReddotMsgType;
  // One tab button stands for both kinds, so a free draw of either gives it a dot.
  UITool::f_BindReddot(f_GetObject("BtnRecruit"), {NorAdmiralFree, GenAdmiralFree});
}

void ShopPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::NorAdmiralFree);
}

void ShopPage::f_ShowTab(EM_PageIndex tab) {
  // Must be set before UpdateGUI, which chooses by it what to draw.
  tab_ = tab;
  if (tab == RecruitContent)
    f_ShowMoney({eUserAttr_Sycee, kNorAd, kGenAd});
  else
    f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_GetObject("ObjRecruitContent")->active(tab == RecruitContent);
  f_GetObject("BtnCardShow")->active(tab == RecruitContent);
  f_GetObject("ObjPropsContent")->active(tab == PropsContent);
  UpdateGUI();
  // Comes after the goods have been put on the shelf. UpdateGUI does not do it, so a mere redraw
  // does not ask the shelf to go back to its start.
  f_GetObject<GoodsShelf>("Shelf")->f_ToStart();
}

void ShopPage::UpdateGUI() {
  if (!f_IsOpen()) return;
  if (tab_ == PropsContent) return f_ShowGoods();
  const Handle<RecruitPage> recruiting = f_GetObject<RecruitPage>("ObjRecruitContent");
  // The part has to be told: RefreshUI redraws prices and times, UpdateReddotUI its dots.
  recruiting->RefreshUI();
  recruiting->UpdateReddotUI();
}

void ShopPage::f_ShowGoods() {
  f_GetObject<GoodsShelf>("Shelf")->f_Show(
      goodsOnSale(), {this, [this](const ShopMutiGoods& goods) { f_Ask(goods.iId); }});
}

// The more he buys the more the next one may cost.
void ShopPage::f_Ask(int id) {
  const ShopResourcePool::Ref goods = shop().f_GetForId(id);
  if (!goods) return;
  // What is left depends on the VIP level, so it is worked out at each click and also becomes the
  // highest number that the window allows.
  const int left = goods->f_GetLeft(vipLevel());
  if (left == 0) return UITool::Ui_Trip(NoneLeftToday);
  // Whoever cannot pay for a single one does not get to the window at all.
  if (!UITool::f_IsEnough(goods->f_GetPrices(1))) return;
  // The window asks for the price of each number through priceOf, which holds on to the record
  // while the window is open. The hint of how many are left today appears just for goods with a
  // limit above 0.
  ccUIManage::f_Open(BuyParam{
      .goods = goods->f_GetGoods(),
      .priceOf = [goods](int count) { return goods->f_GetPrices(count); },
      .canBuyTimes = left,
      .buyHint =
          goods->f_GetLimit(vipLevel()) > 0 ? CommonTools::f_GetTransLanguage(LeftToday, left) : "",
      .onConfirmBuyCallback = {this, [this, id](int count) { f_Buy(id, count); }},
      .title = CommonTools::f_GetTransLanguage(TitleOfBuying)});
}

void ShopPage::f_Buy(int id, int count) {
  // Expects an id that f_Ask has already found, as the record is used without a test.
  ResourceCommonDT bought = shop().f_GetForId(id)->f_GetGoods();
  // The goods are those of one purchase: a pack of 5 bought 3 times is shown as 15.
  bought.mResourceNum *= count;
  // Takes a copy with the total, so the window does not depend on the record, which may have
  // changed by the time of the answer.
  const auto show = [bought] { ccUIManage::f_Open(GainAwardShowParam{{bought}}); };
  shop().f_Buy(id, count, f_Wait({this, show}, {this, tellFailure}));
}

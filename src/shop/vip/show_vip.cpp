/*
 * Fills a window with two pages: the tiers for recharging, and the privileges and gift pack of one
 * VIP level. UpdateGUI redraws both from the pools and tables, whichever is visible; f_Show only
 * switches between them. The arrows move shownLevel_, which need not be the player's own level.
 * Opening draws at once what is known and then sends the requests, so answers may arrive after the
 * page has closed.
 */
#include "shop/vip/show_vip.h"

#include <algorithm>

#include "activities/daily/activity_common_data.h"
#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "services/sdk/sdk_component.h"
#include "shop/pay/payments.h"
#include "shop/pay/recharge_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"
#include "tables/game/game_name_param.h"
#include "tables/game/game_param.h"
#include "tables/shop/pccaccy.h"
#include "tables/shop/vip_privilege.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Ids in the translation table.
enum Text {
  CardDaysLeft = 1359,
  ExpMissing = 1435,
  ForLevel = 1436,
  TopLevel = 1437,
  TopExp = 1438,
  BuyIt = 1439,
  Bought = 1440,
  FirstCard = 1444,
  Yuan = 1446,
  Sycee = 1447,
  FirstBonus = 1448,
  Bonus = 1449,
  NoBonus = 1450,
  BuyingFailed = 1452,
  HasBought = 1453,
  NoPaying = 1454,
};

constexpr int kTopLevel = VipPrivilegeDT::kTopLevel;

std::string text(int id, auto... values) {
  return CommonTools::f_GetTransLanguage(id, values...);
}

int vipLevel() {
  return pools().m_UserData->m_iVipLv();
}

int syceeOf(const PccaccyDT& tier) {
  constexpr int kSyceeForAYuan = 90, kUsually = 10;
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(kSyceeForAYuan);
  // Without the row a yuan counts as 10, so a tier of 30 yuan shows 300 sycee.
  return tier.iPccaccyNum * (row ? row->iParam1 : kUsually);
}

// How long the month card of this tier still runs; 0 for other tiers.
int daysLeft(const PccaccyDT& tier) {
  using Card = ActivityCommonData::MonthCard;
  // The id of a card tier doubles as its MonthCard value, so the two must stay in step.
  return tier.isMonthCard()
             ? pools().m_ActivityCommonData->f_GetRemainDay(static_cast<Card>(tier.iId))
             : 0;
}

// What the month cards bring each day.
std::string dailyText(const PccaccyDT& card) {
  const GameNameParamDT* row = tables().m_GameNameParamSC.f_GetSC(card.iId);
  // The row has the same id as the card. A missing row and an empty award list both end in an
  // empty text, and of several awards the first alone is named.
  const AwardList daily = row ? readAwards(row->szParam1) : AwardList();
  if (daily.empty()) return "";
  return formatted("每日可领取{0}{1}", daily.front().mResourceNum, daily.front().mName());
}

std::string iconOf(const PccaccyDT& tier) {
  constexpr int kHeap = 68, kBowl = 648;  // yuan from which on there are so many ingots
  // Cards come first, or their price would pick one of the other icons. For the rest, 67 yuan
  // gives Icon_Sycee, 68 and 647 give Home_Recharge, and 648 gives Tex_TreasureBowl.
  if (tier.isMonthCard()) return formatted("Icon_MonthCard{0}", tier.iId);
  return tier.iPccaccyNum >= kBowl   ? "Tex_TreasureBowl"
         : tier.iPccaccyNum >= kHeap ? "Home_Recharge"
                                     : "Icon_Sycee";
}

std::string bonusText(const PccaccyDT& tier, bool isFirst) {
  // The bonus for the first purchase takes the place of the usual one in the text; they aren't
  // added up.
  if (isFirst) return text(FirstBonus, tier.iFirstPccaccyNum);
  const int bonus = tier.iPresentPccaccyNum;
  return bonus > 0 ? text(Bonus, bonus, bonus) : text(NoBonus, bonus, syceeOf(tier));
}

ResourceCommonDT thingOf(const ShopGiftDT& gift) {
  return {static_cast<EM_ResourceType>(gift.iType), gift.iTempId, gift.iNum};
}

// What it holds, where all of that comes. Of other boxes one thing is drawn or chosen.
AwardList contentsOf(const ShopGiftDT& gift) {
  constexpr int kFixedAward = 8;
  const BaseGoodsDT* pack = tables().m_BaseGoodsSC.f_GetSC(gift.iTempId);
  // Things without a row among the base goods end here too and are shown as themselves.
  if (!pack || pack->iEffect != kFixedAward) return {thingOf(gift)};
  return pools().m_AwardPool->f_GetAwardPoolDTByAwardId(pack->iEffectData, gift.iNum);
}

}  // namespace

void ShowVip::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("Back_Btn", this, &ShowVip::f_GoBack);
  f_RegClickEvent("PayBtn", this, [this] { f_Show(Recharge); });
  f_RegClickEvent("PreBtn", this, [this] { f_Show(Vip); });
  // Both arrows may step past the end, as f_ShowLevel clamps the level.
  f_RegClickEvent("Arr_Lift", this, [this] { f_ShowLevel(shownLevel_ - 1); });
  f_RegClickEvent("Arr_Right", this, [this] { f_ShowLevel(shownLevel_ + 1); });
  f_RegClickEvent("BuyBtn", this, &ShowVip::f_BuyGift);
  // Registered once for the life of the page, so it also fires while the page is closed; UpdateGUI
  // checks for that.
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &ShowVip::UpdateGUI});
}

void ShowVip::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Any argument other than Recharge opens the VIP page.
  f_Show(data.toInt() == Recharge ? Recharge : Vip);
  // The pack was drawn above with the counts known so far; the answer draws it again with the new
  // ones.
  pools().m_ShopGiftPool->f_GetNewShop({{this, &ShowVip::UpdateGUI}, {}});
  pools().m_ActivityCommonData->f_QueryMonthCard({});
  f_CheckPay();
}

// Whether players may pay now. Without an answer it stays as it was.
void ShowVip::f_CheckPay() {
  // Bound to nobody: the mask has to go also when the page has gone.
  const auto onAnswer = [self = Handle(this)](const HttpResult& result) {
    // Comes before the checks, so that the tip closes after a failed request as well.
    UITool::f_OpenOrCloseWaitTip(false);
    if (!self || !result.ok()) return;
    std::string answer(result.text());
    // Lower case makes the comparison below ignore capitals. The parameter is unsigned char
    // because std::tolower is undefined for negative values.
    std::ranges::transform(answer, answer.begin(), [](unsigned char c) { return std::tolower(c); });
    self->isCanPay_ = answer != "ok";
  };
  UITool::f_OpenOrCloseWaitTip(true);
  App::get().http().post(gloData().glo_strCheckPay(),
                         {{"ChanelId", storeSDK().f_GetSdkChannelType()},
                          {"Ver", gloData().glo_strVer()},
                          {"ServerId", std::to_string(session().m_iServerId)}},
                         onAnswer);
}

void ShowVip::f_Show(EM_PageIndex page) {
  const bool isVip = page == Vip;
  // Each page shows the button that leads to the other one.
  for (const char* object : {"PreBodyBg", "PayBtn"}) f_GetObject(object)->active(isVip);
  for (const char* object : {"Pay", "PreBtn"}) f_GetObject(object)->active(!isVip);
  f_SetText("Title", isVip ? "VIP特权" : "充值");
  // Changing pages returns to the player's own level, whatever the arrows had chosen.
  f_ShowLevel(vipLevel());
}

void ShowVip::f_ShowLevel(int level) {
  // The one place that sets the level after construction. It keeps it within 0 and kTopLevel,
  // which the arrows and the ranges for the red dots rely on.
  shownLevel_ = std::clamp(level, 0, kTopLevel);
  UpdateGUI();
  // After the update, so that the new text is what gets scrolled back to its start.
  f_GetObject<ScrollView>("DescScrollView")->reset();
}

void ShowVip::UpdateGUI() {
  // Listeners and late answers call this without knowing whether the window is open.
  if (!f_IsOpen()) return;
  f_ShowHead();
  f_SetText("Desc", formatted("VIP{0}特权", shownLevel_));
  std::string privileges;
  for (const std::string& line : f_GetVipDesc(shownLevel_)) privileges += "·" + line + "\n";
  f_SetText("Privileges", privileges);
  f_GetObject("Arr_Lift")->active(shownLevel_ > 0);
  f_GetObject("Arr_Right")->active(shownLevel_ < kTopLevel);
  const ShopGiftPool& gifts = *pools().m_ShopGiftPool;
  // Each arrow counts the packs on its side and leaves out the level shown. At level 0 the left
  // range is 0 to -1, at the top the right one starts behind kTopLevel; both give 0.
  UITool::f_UpdateReddot(f_GetObject("Arr_Lift"), gifts.f_GetWaiting(0, shownLevel_ - 1));
  UITool::f_UpdateReddot(f_GetObject("Arr_Right"), gifts.f_GetWaiting(shownLevel_ + 1, kTopLevel));
  f_ShowGift();
  GridUtil::f_SetGridView(
      f_GetObject("Parent"), f_GetObject("Moeny"), tables().m_PaySC.f_GetAll(),
      {this, [this](Node& item, const PccaccyDT* const& tier) { f_ShowTier(item, *tier); }});
}

void ShowVip::f_ShowHead() {
  const int level = vipLevel(), exp = pools().m_UserData->f_GetProperty(eUserAttr_Vip);
  // Not used at the top level, where fixed texts and a full bar replace the numbers. Below it, 30
  // points of 100 show 70 missing, "30/100" and a bar at 0.3.
  const int needed = f_GetVipNeedExp(level);
  const bool isTop = level >= kTopLevel;
  f_SetText("VipNum", std::to_string(level));
  f_SetText("Rush", isTop ? text(TopLevel)
                          : text(ExpMissing, needed - exp) + "，" + text(ForLevel, level + 1));
  f_SetText("VipExpNum", isTop ? text(TopExp) : formatted("{0}/{1}", exp, needed));
  // The lower bound of 1 keeps the division defined if the needed number is 0.
  f_GetObject<Slider>("VipExp")->value(
      isTop ? 1 : static_cast<float>(exp) / static_cast<float>(std::max(needed, 1)));
}

// --- The pack of the level that is shown ---

void ShowVip::f_ShowGift() {
  const ShopGiftPool::Ref gift = pools().m_ShopGiftPool->f_GetForVip(shownLevel_);
  // A level may have no pack; then the whole area disappears and nothing in it is filled in.
  f_GetObject("Gift")->active(gift != nullptr);
  if (!gift) return;
  const ShopGiftDT& row = *gift->m_shopGiftDT;
  f_SetText("GiftTitle", formatted("VIP{0}专属礼包", shownLevel_));
  UITool::f_SetItems(f_GetObject("Goods"), contentsOf(row));
  UITool::f_SetPrice(f_GetObject("BuyMoeny"),
                     {EM_ResourceType::Money, eUserAttr_Sycee, row.iNewNum});
  f_SetText("NoBuyMoeny", std::to_string(row.iOldNum));
  // Money isn't looked at here, so the button stays enabled for a player who is short of it;
  // f_BuyGift tests that on the click.
  f_GetObject<Button>("BuyBtn")->enabled(vipLevel() >= row.iVipLimit && !gift->isSoldOut());
  setText(f_GetObject("BuyBtn"), "Label", text(gift->isSoldOut() ? Bought : BuyIt));
}

void ShowVip::f_BuyGift() {
  const ShopGiftPool::Ref gift = pools().m_ShopGiftPool->f_GetForVip(shownLevel_);
  if (!gift) return;
  const ShopGiftDT& row = *gift->m_shopGiftDT;
  if (!UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Sycee, row.iNewNum})) return;
  // A copy of what was bought goes into the callback, since this function has returned long before
  // the answer comes.
  const AwardList bought{thingOf(row)};
  const auto show = [bought] { ccUIManage::f_Open(GainAwardShowParam{bought}); };
  pools().m_ShopGiftPool->f_Buy(row.iId, f_Wait({this, show}, BuyingFailed));
}

// --- Tiers ---

void ShowVip::f_ShowTier(Node& item, const PccaccyDT& tier) {
  const int times = pools().m_RechargePool->f_GetTimes(tier.iId);
  // Cards never count as a first purchase, so they show neither the first bonus nor its sign.
  const bool isCard = tier.isMonthCard(), isFirst = !isCard && times == 0;
  item.child("Icon")->get<Sprite>()->sprite(iconOf(tier));
  // Card titles have ids in a row: card 1 takes 1444 and card 2 takes 1445. The next id is already
  // Yuan.
  setText(item, "Title",
          isCard ? text(FirstCard + tier.iId - 1, tier.iPccaccyNum) : text(Sycee, syceeOf(tier)));
  setText(item, "Desc", isCard ? dailyText(tier) : bonusText(tier, isFirst));
  item.child("First")->active(isFirst);
  const int left = daysLeft(tier);
  setText(item, "HasRecharge", left > 0 ? text(CardDaysLeft, left) : "");
  const Handle<Node> pay = item.child("Recharge");
  // A running card can't be bought again until its days are over. Other tiers have 0 days left, so
  // their button stays.
  pay->active(left == 0);
  setText(pay, "Label", text(Yuan, tier.iPccaccyNum));
  // The reference is to the row in the table, not to anything in the cell, so it holds after the
  // grid is drawn.
  f_RegClickEvent(pay, this, [this, &tier] { f_Pay(tier); });
}

void ShowVip::f_Pay(const PccaccyDT& tier) {
  // isCanPay_ starts as true, so paying works before the first answer and when none comes.
  isCanPay_ ? Payments::f_Pay(tier) : UITool::Ui_Trip(NoPaying);
}

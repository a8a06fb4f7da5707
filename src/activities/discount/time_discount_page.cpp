/*
 * Draws the three tabs of the sale from the state in the discount pool and turns clicks into its
 * requests. A tab's f_Ask fetches its part and its f_Draw reads the pool again, so nothing of the
 * sale is stored here. The tabs are tied together by progress: purchases in the first move it, and
 * at its full length the second has a rebate to show.
 */
#include "activities/discount/time_discount_page.h"

#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "ui/countdown.h"
#include "ui/discount_item.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

enum Tab { DiscountProp = 1, ReduceRecharge, OpenWelfare };

// The type links a tab to its name and to f_ChooseTab; the view names what is shown for it.
const std::vector<TabKind> kTabs = {
    {.type = DiscountProp, .view = "PropTab"},
    {.type = ReduceRecharge, .view = "RechargeTab"},
    {.type = OpenWelfare, .view = "WelfareTab"},
};

TimeDiscountPool& pool() {
  return *pools().m_TimeDiscountPool;
}

// The fields are easily mixed up: iSellId is the type of the thing sold and iRescId its id, while
// iResID is the money in which the price is paid.
ResourceCommonDT thingOf(const DiscountPropDT& offer) {
  return {static_cast<EM_ResourceType>(offer.iSellId), offer.iRescId, offer.iCount};
}

}  // namespace

TimeDiscounPage::TimeDiscounPage() : TabsPage("UI/Activities/Discount", kTabs) {}

void TimeDiscounPage::f_CustomAwake() {
  f_CloseBy({"BtnClose", "BtnReturn"});
}

// Any type but the first two gets the last name, so a further tab needs a case of its own.
std::string TimeDiscounPage::f_GetTabName(const TabKind& kind) const {
  return kind.type == DiscountProp     ? "折扣商品"
         : kind.type == ReduceRecharge ? "充值优惠"
                                       : "全服福利";
}

// --- The offers ---

void DiscountPropTab::f_Ask(SocketCallbackDT callbacks) {
  pool().f_RequestInfo(std::move(callbacks));
}

void DiscountPropTab::f_Draw() {
  constexpr int kPitch = 182, kRows = 6;
  offers_.f_Show(kPitch, 1, 0, kRows, Grid, Item, pool().f_GetOffers(),
                 {this, &DiscountPropTab::OnOffer});
  // The cast comes before the division, which would otherwise be one of integers and give 0 for
  // all progress below 100. With it, 45 gives 0.45.
  SliderDiscount->value(static_cast<float>(pool().m_proc()) / TimeDiscountPool::kWholeWay);
  setText(&SliderDiscount->node(), "Text",
          formatted("{0}/{1}", pool().m_proc(), TimeDiscountPool::kWholeWay));
}

void DiscountPropTab::OnOffer(Node& item, const TimeDiscountPool::Offer& offer) {
  const DiscountPropDT& row = *offer.m_DiscountPropDT;
  item.get<DiscountItem>()->SetData(thingOf(row), row.iDiscountPer, row.iPrimeNum,
                                    row.iDiscountPrice, row.iResID, offer.m_BuyTimes);
  // The click refers to the row in the table, not to the offer, which belongs to a list made just
  // for this drawing.
  f_RegClickEvent(item.child("BtnBuy"), this, [this, &row] { OnBuyDiscountPropClick(row); });
}

void DiscountPropTab::OnBuyDiscountPropClick(const DiscountPropDT& offer) {
  // Without enough money no request is sent.
  if (UITool::f_IsEnough(moneyOf(offer.iResID, offer.iDiscountPrice)))
    pool().f_Buy(offer.iId, f_Gain(kNone));
}

// --- The rebate ---

void ReduceRechargeTab::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnGetRecharge, this, [this] { pool().f_ChargeGet(f_Gain(kNone)); });
  f_RegClickEvent(BtnGoRecharge, this,
                  [this] { UITool::f_GotoPage(*mParentUI, Places::kRecharge); });
  // The other tab is reached through the window that holds this one. In a window of another class
  // the cast gives null and the click does nothing. The window is held by reference, so it must
  // outlive the click.
  f_RegClickEvent(BtnGoto, this, [&parentUI] {
    if (auto* page = dynamic_cast<TimeDiscounPage*>(&parentUI)) page->f_ChooseTab(DiscountProp);
  });
}

void ReduceRechargeTab::f_Ask(SocketCallbackDT callbacks) {
  pool().f_ChargeInfo(std::move(callbacks));
}

void ReduceRechargeTab::f_Draw() {
  const DiscountRechargeDT* row = pool().m_DiscountRechargeDT();
  RechargeOpen->active(row != nullptr);
  RechargeClose->active(row == nullptr);
  // Without a rebate the closed view is all there is to show, and the lines below would read
  // through a null row.
  if (!row) return;
  LabelLevel->text(formatted("您充值优惠的额度为：[b3610f]{0}元[-]", row->iLevel));
  LabelReturnValue->text(formatted("额外返还元宝数：[b3610f]{0}元宝[-]", row->iReturn));
  UITool::f_CountDown(LabelTime, pool().f_GetRechargeEnd(), "该优惠[c0271d]{0}[-]后失效");
  // Exactly one of the two buttons is visible: the one that takes the rebate when it can be taken,
  // otherwise the one that leads to recharging.
  BtnGetRecharge->active(pool().m_GetState());
  BtnGoRecharge->active(!pool().m_GetState());
}

// --- The awards for everybody ---

void DiscountWelfareTab::f_Ask(SocketCallbackDT callbacks) {
  pool().f_OpenServInfo(std::move(callbacks));
}

void DiscountWelfareTab::f_Draw() {
  std::vector<AwardStep> steps;
  // A step is built from two comparisons: whether it was taken as often as allowed, and whether
  // the whole server has bought enough. With a limit of 500, one taking allowed, 620 purchases and
  // none taken, the first is false and the second true.
  for (const DiscountAllServDT* award : tables().m_DiscountAllServSC.f_GetAll())
    steps.push_back(
        {.id = award->iId,
         .title = formatted("购买道具人次达到{0}可领", award->iGetLimit),
         .awards = {{static_cast<EM_ResourceType>(award->iType), award->iResID, award->iCount}},
         .state = AwardStep::f_GetState(pool().f_GetTakenTimes(*award) >= award->iAllowGetNum,
                                        pool().m_BuyCount() >= award->iGetLimit)});
  // The steps are moved away here, so the list must not be used afterwards. The click needs just
  // the id, which goes to the server as the award's.
  Steps->f_Show(std::move(steps), {this, [this](const AwardStep& step) {
                                     pool().f_OpenServGet(step.id, f_Gain(kNone));
                                   }});
  LabelHasGetCount->text(formatted("全服已购买{0}人次", pool().m_BuyCount()));
}

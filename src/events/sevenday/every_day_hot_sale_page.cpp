/*
 * Shows the offers of one day and sells them. UI_OPEN keeps the day, draws from the pool's records
 * and then asks for the bought counts. Each row hands its record to f_Buy, which checks limit and
 * money before a request goes out.
 */
#include "events/sevenday/every_day_hot_sale_page.h"

#include "engine/ui/label.h"
#include "events/seven_activity_task_pool.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "ui/discount_item.h"
#include "ui/gained.h"
#include "ui/money.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kRow = 190, kRows = 5;
constexpr int kDay = 24 * 3600;

EveryDayHotSalePool& pool() {
  return *pools().m_EveryDayHotSalePool;
}

// The sale ends with the last day of the seven.
std::string endText() {
  // Moves the end up to the next midnight: an end on the 8th at 10:00 is shown as the 9th, while
  // one on the 8th at 0:00 stays the 8th, because of the second taken off.
  const DateTime end =
      ccMath::time_t2DateTime(pools().m_SevenActivityTaskPool->f_GetEnd() - 1 + kDay);
  return formatted("热卖结束日期：{0} 年 {1} 月 {2} 日 0 时", end.year, end.month, end.day);
}

}  // namespace

// What it sells has gone with the day.
void EveryDayHotSalePage::f_OnNewDay() {
  UI_CLOSE();
}

void EveryDayHotSalePage::UI_OPEN(const Arg& day) {
  UIFramwork::UI_OPEN(day);
  // Has to be set before UpdateGUI, which picks the offers by it.
  day_ = day.toInt();
  f_SetText("EndTime", endText());
  UpdateGUI();
  const auto fail = [] { MessageBox::DEBUG("初始化失败"); };
  pool().f_EveryDayInfo(f_Wait({}, {this, fail}));
}

void EveryDayHotSalePage::UpdateGUI() {
  offers_.f_Show(kRow, 1, 0, kRows, f_GetObject("ItemParent"), f_GetObject("Item"),
                 pool().f_GetForDay(day_), {this, &EveryDayHotSalePage::f_OnOffer});
}

void EveryDayHotSalePage::f_OnOffer(Node& row, const Offer& offer) {
  const EveryDayHotSaleDT& sold = *offer->m_EveryDayHotSaleDT;
  // Works back from the reduced price to the full one: 30 at a discount of 60 gives 50. A discount
  // of 0 would divide by zero, so the price then stands as it is.
  const int full = sold.iDiscount > 0 ? sold.iConsumeNum * 100 / sold.iDiscount : sold.iConsumeNum;
  row.get<DiscountItem>()->SetData(
      {static_cast<EM_ResourceType>(sold.iGoodsType), sold.iGoodsId, sold.iGoodsNum},
      sold.iDiscount, full, sold.iConsumeNum, sold.iConsumeType, offer->isSoldOut());
  setText(row, "SurplusTime", formatted("{0}/{1}", offer->BuyTime, sold.iBuyMax));
  // The handler holds its own copy of the reference, and f_Buy reads the bought count when
  // touched, not as it was when drawn.
  f_RegClickEvent(row.child("BtnBuy"), this, [this, offer] { f_Buy(offer); });
}

void EveryDayHotSalePage::f_Buy(const Offer& offer) {
  const EveryDayHotSaleDT& sold = *offer->m_EveryDayHotSaleDT;
  if (offer->isSoldOut()) return UITool::Ui_Trip("次数已达上限");
  if (!UITool::f_IsEnough(moneyOf(sold.iConsumeType, sold.iConsumeNum))) return;
  const auto tell = [] { UITool::Ui_Trip("购买成功"); };
  const auto fail = [](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetFailure("购买失败：", code.toInt()));
  };
  pool().f_EveryDayBuy(sold.iId, UITool::f_WaitForAwards(*this, {this, tell}, {this, fail}));
}

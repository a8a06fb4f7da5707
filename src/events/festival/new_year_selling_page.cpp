/*
 * Draws the goods on offer as a list and leads from a row's button to a purchase. f_Ask refreshes
 * the pool, f_Draw reads the filtered goods from it, and UpdateItem fills one row. BuyGoods opens
 * the dialog for the count, and ConfirmBuy passes the chosen count back to the pool.
 */
#include "events/festival/new_year_selling_page.h"

#include "events/festival/festival_awards_ctl.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "shop/buy_page.h"
#include "tables/util/common_tools.h"
#include "ui/discount_item.h"
#include "ui/money.h"

namespace {

constexpr int kRow = 184, kRows = 6;
constexpr int kMost = 99;  // at once

// Texts of the translation table.
enum Text {
  InfoFailed = 1477,
  Left = 1481,
  // The next two entries count on from here as 1484 and 1485, so inserting one between them would
  // shift the text ids.
  ChooseCount = 1483,
  BuyTitle,
  BuyFailed,
};

NewYearSellingPool& pool() {
  return *pools().m_NewYearSellingPool;
}

ResourceCommonDT thingOf(const NewYearSellingDT& row) {
  return {static_cast<EM_ResourceType>(row.iRescId), row.iSellId, row.iCount};
}

ResourceCommonDT priceOf(const NewYearSellingDT& row, int count = 1) {
  return moneyOf(eUserAttr_Sycee, row.iDiscountPrice * count);
}

}  // namespace

NewYearSellingPage::NewYearSellingPage() : DataTab(InfoFailed) {}

void NewYearSellingPage::f_Ask(SocketCallbackDT callbacks) {
  pool().f_GetNewShop(std::move(callbacks));
}

void NewYearSellingPage::f_Draw() {
  const NewYearSellingPool::List offered = pool().f_GetOffered();
  const NewYearSellingDT* first = offered.empty() ? nullptr : offered.front()->m_Template;
  // The time left is that of the first goods on offer, standing for the whole sale; with nothing
  // on offer the end is 0.
  LabelTimeLeft->text(
      f_GetFestivalEnd(first ? TimeWindow::ofDays(first->iStarTime, first->iEndTime).end : 0));
  goods_.f_Show(kRow, 1, 0, kRows, Grid, Item, offered, {this, &NewYearSellingPage::UpdateItem});
  pool().f_CheckRedPoint();
}

void NewYearSellingPage::UpdateItem(Node& item, const Goods& goods) {
  const NewYearSellingDT& row = *goods->m_Template;
  constexpr int kWhole = 100;
  // The table holds the reduced price and its percentage, so the full price is worked back: 40 at
  // 80 percent gives 40 * 100 / 80 = 50. The division rounds down. A percentage of 0 means no
  // discount and must not become the divisor.
  const int full =
      row.iDiscountPer > 0 ? row.iDiscountPrice * kWhole / row.iDiscountPer : row.iDiscountPrice;
  item.get<DiscountItem>()->SetData(thingOf(row), row.iDiscountPer, full, row.iDiscountPrice,
                                    eUserAttr_Sycee, goods->f_GetLeft() == 0);
  item.child("Discount")->active(row.iDiscountPer > 0);
  setText(item, "BuyTime", CommonTools::f_GetTransLanguage(Left, row.iBuyTime, goods->f_GetLeft()));
  // Captures a copy of the Ref, because the parameter is only a reference and the click comes
  // after this call has ended.
  f_RegClickEvent(item.child("BtnBuy"), this, [this, goods] { BuyGoods(goods); });
}

void NewYearSellingPage::BuyGoods(const Goods& goods) {
  const NewYearSellingDT& row = *goods->m_Template;
  // Checks the price of a single piece only; the count is not chosen until the dialog is open.
  if (!UITool::f_IsEnough(priceOf(row))) return;
  ccUIManage::f_Open(BuyParam{
      .goods = thingOf(row),
      .priceOf = [&row](int count) { return AwardList{priceOf(row, count)}; },
      .canBuyTimes = std::min(goods->f_GetLeft(), kMost),
      .buyHint = CommonTools::f_GetTransLanguage(ChooseCount),
      .onConfirmBuyCallback = {this, [this, goods](int count) { ConfirmBuy(goods, count); }},
      .title = CommonTools::f_GetTransLanguage(BuyTitle)});
}

void NewYearSellingPage::ConfirmBuy(const Goods& goods, int count) {
  pool().f_NewYearSellingBuy(goods->m_Template->iId, count, f_Gain(BuyFailed));
}

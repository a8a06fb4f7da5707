/*
 * Asks for a count and shows what that many cost. UI_OPEN, or a derived page, hands a BuyParam to
 * f_Sell, which keeps its price function and caps the count by purchases left and by what the
 * player owns; f_OnCount then prices a count with the kept function.
 */
#include "shop/buy_page.h"

#include <ranges>

#include "engine/ui/grid.h"
#include "framework/util/message_box.h"
#include "playerdata/have_num.h"
#include "ui/painters.h"

namespace {

constexpr int kAtOnce = 999;
constexpr std::array kPrices = {"TotalPrice", "TotalPrice2"};

bool canPay(const AwardList& costs) {
  return std::ranges::all_of(costs, [](const ResourceCommonDT& cost) {
    return f_GetResourceHaveNum(cost.mResourceType, cost.mResourceId) >= cost.mResourceNum;
  });
}

}  // namespace

int f_GetPayable(const std::function<AwardList(int count)>& priceOf, int most) {
  // Searches by halves, which is right only if whoever can pay for a count can pay for fewer too.
  // With 7 payable out of 20 the partition point is at 8, and 8 - 1 gives 7. A most of 0 or less
  // makes the range empty and the result 0.
  const auto counts = std::views::iota(1, std::clamp(most, 0, kAtOnce) + 1);
  const auto payable = [&](int count) { return canPay(priceOf(count)); };
  return static_cast<int>(std::ranges::partition_point(counts, payable) - counts.begin());
}

void BuyPage::UI_OPEN(const Arg& data) {
  CountWindow::UI_OPEN(data);
  const auto param = data.object<BuyParam>();
  if (!param || !param->priceOf) return MessageBox::ASSERT("BuyPage 必须传入 BuyParam");
  f_Sell(*param);
}

void BuyPage::f_Sell(const BuyParam& sale) {
  priceOf_ = sale.priceOf;
  const int limit = std::min(sale.canBuyTimes, kAtOnce);
  const int most = f_GetPayable(priceOf_, limit);
  const int first = std::min(most, 1);  // with 0 there is nothing to do but to leave
  f_SetText("LeftTimes", sale.buyHint);
  f_Ask(sale.title, sale.goods,
        {.start = first, .least = first, .limits = {{limit, sale.limitTip}, {most, sale.moneyTip}}},
        sale.onConfirmBuyCallback);
}

void BuyPage::f_OnCount(int count) {
  const AwardList price = priceOf_(count);
  for (std::size_t i = 0; i < kPrices.size(); ++i) {
    const Handle<Node> total = f_GetObject(kPrices[i]);
    // A price that this count does not have hides its node.
    total->active(i < price.size());
    if (i < price.size()) UITool::f_SetPrice(total, price[i]);
  }
  f_GetObject<Layout>("TotalPrices")->layOut();
}

#include "shop/buy_good_onekey_page.h"

#include <ranges>

#include "engine/ui/label.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"

namespace {

int mostForMoney(const ShopResourcePoolDT& goods, int most) {
  const int sycee = pools().m_UserData->f_GetProperty(eUserAttr_Sycee);
  const auto counts = std::views::iota(1, std::max(std::min(most, sycee), 0) + 1);
  const auto isPayable = [&](int count) { return goods.f_GetPrice(count) <= sycee; };
  return static_cast<int>(std::ranges::partition_point(counts, isPayable) - counts.begin());
}

void buy(int id, int count) {
  pools().m_ShopResourcePool->f_Buy(id, count,
                                    UITool::f_Wait({}, f_TellFailure("购买失败，code:")));
}

}  // namespace

void BuyGoodOnekeyPage::UI_OPEN(const Arg& data) {
  CountWindow::UI_OPEN(data);
  goods_ = data.object<ShopResourcePoolDT>();
  if (!goods_) return MessageBox::ASSERT("BuyGoodOnekeyPage 必须传入 ShopResourcePoolDT");
  const int limit = goods_->f_GetLimit(pools().m_UserData->m_iVipLv());
  const int left =
      limit > 0 ? std::max(limit - goods_->m_iBuyTimes, 0) : std::numeric_limits<int>::max();
  const int most = mostForMoney(*goods_, left);
  if (most == 0 && left > 0) {
    UI_CLOSE({});
    UITool::f_OpenPage("PayTipPage", 0, "元宝不足去充值");
    return;
  }
  f_SetText("LeftTimes", limit > 0 ? formatted("今日可购{0}次", left) : "");
  const int first = std::min(most, 1);  // with 0 there is nothing to do but to leave
  const ShopResourceDT& row = *goods_->m_ShopResourceDT;
  f_Ask("购买", {static_cast<EM_ResourceType>(row.iType), row.iTempId, row.iNum},
        {.start = first,
         .least = first,
         .limits = {{left, "该道具今日最大的可购买数量为:{0}"},
                    {most, "货币不足，最大的购买数量为:{0}"}}},
        {[id = row.iId](int count) { buy(id, count); }});
}

void BuyGoodOnekeyPage::f_OnCount(int count) {
  UITool::f_SetPrice(f_GetObject("TotalPrice"),
                     {EM_ResourceType::Money, eUserAttr_Sycee, goods_->f_GetPrice(count)});
}

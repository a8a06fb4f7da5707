// How many to buy of something, with what they cost together.
#pragma once

#include <functional>
#include <limits>

#include "ui/windows/count_pages.h"

struct BuyParam {
  static constexpr const char* kPage = "BuyPage";
  ResourceCommonDT goods = {};                        // what one purchase brings
  std::function<AwardList(int count)> priceOf = {};   // of the next ones together
  int canBuyTimes = std::numeric_limits<int>::max();  // at most
  std::string buyHint = {};
  Callback<int> onConfirmBuyCallback = {};
  std::string title = "批量购买";
  // For who wants more; "{0}" is the most that he can have.
  std::string limitTip = "该道具最大可购买数量为{0}";
  std::string moneyTip = "货币不足，最大的购买数量为{0}";
};

//   if (UITool::f_IsEnough(price))
//     ccUIManage::f_Open(BuyParam{.goods = {Good, 105, 1}, .priceOf = ..., .onConfirmBuyCallback =
//     {this, &ShopPage::f_Buy}});
class BuyPage : public CountWindow {
 public:
  void UI_OPEN(const Arg& data) override;

 protected:
  void f_Sell(const BuyParam& sale);

 private:
  void f_OnCount(int count) override;

  std::function<AwardList(int)> priceOf_;
};

// As many as the player can pay for, up to this.
int f_GetPayable(const std::function<AwardList(int count)>& priceOf, int most);

// How many to buy at once from the item shop, when silver, energy, vigour or tokens have run out.
#pragma once

#include "shop/shop_resource_pool.h"
#include "ui/windows/count_pages.h"

// Opened with the record of the goods.
class BuyGoodOnekeyPage : public CountWindow {
 public:
  void UI_OPEN(const Arg& goods) override;

 private:
  void f_OnCount(int count) override;

  ShopResourcePool::Ref goods_;
};

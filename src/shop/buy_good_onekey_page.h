// How many to buy at once from the item shop, when silver, energy, vigour or tokens have run out.
#pragma once

#include "shop/buy_page.h"
#include "shop/shop_resource_pool.h"

// Opened with the record of the goods.
class BuyGoodOnekeyPage : public BuyPage {
 public:
  void UI_OPEN(const Arg& goods) override;
};

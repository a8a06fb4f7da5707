// The player's goods: what can be used is used here, and for the rest there is a way to where it is
// needed.
#pragma once

#include "bags/bag_page.h"
#include "playerdata/base_goods_pool.h"

// Opened with goods, it begins with using them.
class GoodsBagPage : public BagPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnGoods(Node& row, const BaseGoodsPool::Ref& goods);
  void CommThing(const BaseGoodsPool::Ref& goods);  // asks how many, where that is a question
  void CommThingGoods(const BaseGoodsPool::Ref& goods, int num);
  void UseSuc();
};

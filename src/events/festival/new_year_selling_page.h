// The festival's sale.
#pragma once

#include "events/festival/new_year_selling_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class NewYearSellingPage : public SubPanelBase {
 public:
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, LabelTimeLeft, Grid, Item)

 private:
  using Goods = NewYearSellingPool::Ref;

  void UpdateList();
  void UpdateItem(Node& item, const Goods& goods);
  void BuyGoods(const Goods& goods);
  void ConfirmBuy(const Goods& goods, int count);

  Handle<Label> LabelTimeLeft;
  Handle<Node> Grid, Item;
  UIWrapComponent goods_;
};

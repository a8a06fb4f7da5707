// The festival's sale.
#pragma once

#include "events/festival/new_year_selling_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/tabs/data_tab.h"

// UpdateItem, BuyGoods and ConfirmBuy hand on the same pool Ref, so a purchase concerns the very
// record from which its row was drawn, not a position in the list.
class NewYearSellingPage : public DataTab {
 public:
  NewYearSellingPage();

  FIELDS_AFTER(DataTab, LabelTimeLeft, Grid, Item)

 private:
  using Goods = NewYearSellingPool::Ref;

  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void UpdateItem(Node& item, const Goods& goods);
  void BuyGoods(const Goods& goods);
  void ConfirmBuy(const Goods& goods, int count);

  Handle<Label> LabelTimeLeft;
  Handle<Node> Grid, Item;
  UIWrapComponent goods_;
};

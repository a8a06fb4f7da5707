/*
 * Fills the row's child nodes through the shared painters, with both prices in the same kind of
 * money.
 */
#include "ui/discount_item.h"

#include "engine/ui/label.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void DiscountItem::SetData(const ResourceCommonDT& thing, int discount, int fullPrice, int price,
                           int money, int boughtTimes) {
  UITool::f_SetItem(node().child("Cell"), thing);
  UITool::f_SetIncome(node().child("OriPrice"), moneyOf(money, fullPrice));
  UITool::f_SetPrice(node().child("NowPrice"), moneyOf(money, price));
  node().child("Discount")->getBelow<Label>()->text(UITool::f_GetDiscount(discount) + "折");
  // One purchase is the limit: 0 shows the button to buy, 1 or more shows the sold mark instead.
  node().child("BtnBuy")->active(boughtTimes < 1);
  node().child("BtnHasBuy")->active(boughtTimes > 0);
}

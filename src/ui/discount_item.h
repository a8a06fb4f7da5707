// A row of a shop that sells something for less: what it is, both prices, and whether it is sold.
#pragma once

#include "engine/scene/node.h"
#include "playerdata/award.h"

//   <include path="UI/Common/DiscountItem" id="Item" hidden="true"/>
class DiscountItem : public Component {
 public:
  // Prices are in a kind of money as moneyOf knows it; the discount is what is left of the full
  // one, in hundredths. The button to buy it is the child "BtnBuy".
  void SetData(const ResourceCommonDT& thing, int discount, int fullPrice, int price, int money,
               int boughtTimes);
};

// The shelf of a shop: its goods with their prices, and how many of them are left.
#pragma once

#include "playerdata/award.h"
#include "shop/goods_pool.h"
#include "ui/lists/ui_wrap_component.h"

// Something on sale, whatever shop it is in.
struct ShopMutiGoods {
  int iId = 0;
  ResourceCommonDT thing = {};
  AwardList prices = {};
  int discount = 0;   // what is left of the full price, in hundredths
  int fullPrice = 0;  // 0 = not told
  int bought = 0, limit = 0;
  bool isGone = false;  // others have bought the last one
  EM_ShopRefresh refresh = EM_ShopRefresh::Never;
  std::string left = {};  // what there is to say of that; else it follows from the numbers
  int openType = 1, openValue = 0;  // what unlocks it, as UITool::f_CheckOpen knows it

  bool hasLimit() const { return isShopLimit(limit); }
  bool isSoldOut() const { return isGone || (hasLimit() && bought >= limit); }
};

//   <include path="UI/Shop/Shelf" id="Shelf" pos="204 -76" size="1370 750"/>
//   f_GetObject<GoodsShelf>("Shelf")->f_Show(goods, {this, &ShopPage::OnBuy});
class GoodsShelf : public Component {
 public:
  void f_Show(std::vector<ShopMutiGoods> goods, Callback<const ShopMutiGoods&> onBuy);
  void f_ToStart() { rows_.f_ResetView(); }

  FIELDS(Grid, Row)

 private:
  void onRow(Node& row, const ShopMutiGoods& goods);

  Handle<Node> Grid, Row;
  UIWrapComponent rows_;
  Callback<const ShopMutiGoods&> onBuy_;
};

// Whether the player needs a hero or a fragment: "拥有：3/50" on the child Have, and a Mark when
// the hero is in his line-up or reinforces it. Other things have neither.
void f_ShowNeed(Node& row, const ResourceCommonDT& thing);

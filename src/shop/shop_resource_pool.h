// The item shop: what it sells, and how much of it the player has bought today.
#pragma once

#include "net/messages/shop.h"
#include "net/messages/values.h"
#include "playerdata/award.h"
#include "shop/goods_pool.h"
#include "tables/shop/shop_resource.h"

struct ShopResourcePoolDT : SoldDT<ShopResourceDT> {
  ResourceCommonDT f_GetGoods() const;  // that one purchase brings
  int f_GetLimit(int vipLevel) const;   // purchases a day; 0 = as many as one likes
  int f_GetLeft(int vipLevel) const;    // of them today, or more than anybody can want
  int f_GetPrice(int count = 1) const;  // of the next ones together, in sycee
  AwardList f_GetPrices(int count) const;
  int f_GetDiscount() const;  // of the next one: what is left, in hundredths; 0 = none
};

class ShopResourcePool : public GoodsPool<ShopResourcePoolDT, SC_ShopResourceInfo> {
 public:
  ShopResourcePool();

  // None when the shop does not sell it.
  Ref f_GetShopPoolDtByTypeAndId(EM_ResourceType type, int id) const;
  void f_Buy(int id, int num, SocketCallbackDT callbacks);
};

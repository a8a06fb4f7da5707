// What the player and his legion have bought in its shop.
#pragma once

#include "net/messages/shop.h"
#include "shop/goods_pool.h"
#include "tables/legion/legion_shop.h"
#include "tables/legion/legion_shop_time_limit.h"

using ShopLegionPoolDT = SoldDT<LegionShopDT>;

class ShopLegionPool : public GoodsPool<ShopLegionPoolDT, SC_QueryLegionShop> {
 public:
  ShopLegionPool();
  void f_ShopRandBuy(int id, SocketCallbackDT callbacks);  // one
};

struct ShopTimeLimitPoolDT : BasePoolDT<int64_t> {
  const LegionShopTimeLimitDT* m_Template = nullptr;  // never null in a pool
  int m_myBuyTimes = 0, m_abuyTimes = 0;              // his own, and those of the whole legion
};

// Today's special goods. There are only so many of each for the whole legion.
class ShopTimeLimitPool : public BasePool<ShopTimeLimitPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;
  void f_GetShopBuyTimesInfo(SocketCallbackDT callbacks);  // asks which ones there are
  void f_ShopBuy(int id, SocketCallbackDT callbacks);      // one

 private:
  void askAnew();
  void onGoods(const RecordList<SC_LegionShopTimeLimitInfo>& goods);
};

// The tower's shop: how often the player has bought each of its goods.
#pragma once

#include "net/messages/shop.h"
#include "shop/goods_pool.h"
#include "tables/shop/running_man_shop.h"

using RunningManShopPoolDT = SoldDT<RunningManShopDT>;

class RunningManShopPool : public GoodsPool<RunningManShopPoolDT, CMsg_SC_RunningManShopNode> {
 public:
  RunningManShopPool();
  void f_Buy(int id, int count, SocketCallbackDT callbacks);
};

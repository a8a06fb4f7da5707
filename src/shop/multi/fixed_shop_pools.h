// How often the player has bought each good of the shops that have no feature of their own beside
// them: for reputation, and between servers.
#pragma once

#include "net/messages/shop.h"
#include "shop/goods_pool.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/reputation_shop.h"

using ShopReputationPoolDT = SoldDT<ReputationShopDT>;

class ShopReputationPool : public GoodsPool<ShopReputationPoolDT, SC_QueryReputation> {
 public:
  ShopReputationPool();
  void f_Buy(int id, SocketCallbackDT callbacks);  // one
};

using CrossServerBattleShopPoolDT = SoldDT<CrossServerBattleShopDT>;

class CrossServerBattleShopPool
    : public GoodsPool<CrossServerBattleShopPoolDT, CMsg_SC_GoodInfoNode> {
 public:
  CrossServerBattleShopPool();
  void f_Buy(int id, int count, SocketCallbackDT callbacks);
};

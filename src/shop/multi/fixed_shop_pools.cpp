/*
 * Gives GoodsPool the table, message and request of two shops, and adds how each is bought. Buying
 * only sends a request; the counts change when the shop's message arrives.
 */
#include "shop/multi/fixed_shop_pools.h"

#include "net/conn/ask.h"
#include "tables/base/sc_pool.h"

ShopReputationPool::ShopReputationPool()
    : GoodsPool(tables().m_ReputationShopSC, SocketCommand::SC_QueryReputation,
                SocketCommand::CS_QueryReputation) {}

void ShopReputationPool::f_Buy(int id, SocketCallbackDT callbacks) {
  // The id travels in 16 bits, so it must not exceed 32767.
  ask(SocketCommand::CS_Reputation, std::move(callbacks), static_cast<int16_t>(id));
}

CrossServerBattleShopPool::CrossServerBattleShopPool()
    : GoodsPool(tables().m_CrossServerBattleShopSC, SocketCommand::SC_ShopCrossServInfo,
                SocketCommand::CS_ShopCrossServInfo) {}

void CrossServerBattleShopPool::f_Buy(int id, int count, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ShopCrossServBuy, std::move(callbacks), id, count);
}

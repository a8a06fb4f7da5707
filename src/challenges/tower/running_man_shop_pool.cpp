/*
 * Ties the general goods pool to the table and init commands of this shop, and sends what is
 * bought.
 */
#include "challenges/tower/running_man_shop_pool.h"

#include "net/conn/ask.h"
#include "tables/base/sc_pool.h"

RunningManShopPool::RunningManShopPool()
    : GoodsPool(tables().m_RunningManShopSC, SocketCommand::SC_RunningManShopInit,
                SocketCommand::CS_RunningManShopInit) {}

void RunningManShopPool::f_Buy(int id, int count, SocketCallbackDT callbacks) {
  // Both numbers travel as 16 bits and have to stay within 0 to 65535.
  ask(SocketCommand::CS_RunningManShopBuy, std::move(callbacks), static_cast<uint16_t>(id),
      static_cast<uint16_t>(count));
}

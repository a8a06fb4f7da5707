/*
 * Keeps the purchases in the legion's regular shop and in its limited one. The first leaves
 * loading to GoodsPool and adds only buying; the second handles its own messages, keeping one
 * entry for each item id that the server names and the table knows.
 */
#include "legion/shop/legion_shop_pools.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/lists/empty_for_answer.h"
#include "tables/base/sc_pool.h"

ShopLegionPool::ShopLegionPool()
    : GoodsPool(tables().m_LegionShopSC, LegionSocketCmd::SC_LegionShop,
                LegionSocketCmd::CS_LegionShopInfo) {}

void ShopLegionPool::f_ShopRandBuy(int id, SocketCallbackDT callbacks) {
  // Sent as 16 bits, so an id must not exceed 32767. The limited shop sends its id as a full int.
  ask(LegionSocketCmd::CS_LegionShop, std::move(callbacks), static_cast<int16_t>(id));
}

void ShopTimeLimitPool::f_Init() {
  for (const char* news : {MessageDef::TheLineIsBack, MessageDef::TheNextDay})
    gameEvents().f_AddListener(news, {this, &ShopTimeLimitPool::askAnew});
}

void ShopTimeLimitPool::askAnew() {
  // Renews only a list that has been loaded: an empty pool sends nothing when the line returns or
  // the day changes.
  if (f_Count() > 0) f_GetShopBuyTimesInfo({});
}

void ShopTimeLimitPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(LegionSocketCmd::SC_LegionShopTimeLimit, this,
                                         &ShopTimeLimitPool::onGoods);
}

void ShopTimeLimitPool::onGoods(const RecordList<SC_LegionShopTimeLimitInfo>& goods) {
  for (const auto& [id, own, all] : goods) {
    const LegionShopTimeLimitDT* row = tables().m_LegionShopTimeLimitSC.f_GetSC(id);
    // Skipping an unknown item keeps the promise that m_Template is never null; the rest of the
    // list is still read.
    if (!row) {
      MessageBox::ASSERT("{0} 没有商品 {1}", m_strRegDTName(), id);
      continue;
    }
    Ref kept = f_GetForId(id);
    if (!kept) {
      kept = std::make_shared<ShopTimeLimitPoolDT>();
      kept->iId(id);
      f_Save(kept);
    }
    kept->m_Template = row;
    // Both counts are totals from the server and replace the old ones; they are not added up.
    kept->m_myBuyTimes = own;
    kept->m_abuyTimes = all;
  }
}

void ShopTimeLimitPool::f_GetShopBuyTimesInfo(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionShopTimeLimitIDInfo, f_EmptyForAnswer(*this, std::move(callbacks)));
}

void ShopTimeLimitPool::f_ShopBuy(int id, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionShopTimeLimit, std::move(callbacks), id);
}

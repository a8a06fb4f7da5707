/*
 * Presents the exchange table as offers and lights a dot when one of them can be taken at once.
 */
#include "events/festival/red_packet_exchange_pool.h"

#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/base/sc_pool.h"

// Unlike the needs, which are a list in text form, the award is a single resource spread over
// three columns.
ExchangeOffer RedPacketExchangePoolDT::f_GetOffer() const {
  const RedPacketExchangeDT& row = *m_Template;
  return {.id = row.iId,
          .needs = readAwards(row.szConsumeRes),
          .award = {static_cast<EM_ResourceType>(row.iDstResType), row.iDstResId, row.iDstResCount},
          .made = m_iBuyTimes,
          .most = row.iExchangeTimes,
          .window = TimeWindow::ofDays(row.iTimeBegin, row.iTimeEnd)};
}

RedPacketExchangePool::RedPacketExchangePool()
    : GoodsPool(tables().m_RedPacketExChangeSC, SocketCommand::SC_RedPacketExchangeInfo,
                SocketCommand::CS_RedPacketExchangeInfo) {}

void RedPacketExchangePool::f_CheckRedPoint() const {
  // An open offer counts only if exchanges are left and no needed resource is missing. The dot is
  // also set to 0 here, so it goes out when the last such offer is gone.
  const bool canTake = f_GetIsOpensystem(EM_NeedLevel::Festivals) &&
                       std::ranges::any_of(f_GetOffers(), [](const ExchangeOffer& offer) {
                         return offer.isLeft() && offer.f_GetMissing().empty();
                       });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::RedPacketExchange, canTake ? 1 : 0);
}

void RedPacketExchangePool::f_Exchange(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_RedPacketExchange, std::move(callbacks), id);
}

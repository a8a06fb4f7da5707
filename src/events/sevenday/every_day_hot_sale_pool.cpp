/*
 * Makes a record for each table row at the start; messages then bring the bought counts. The day
 * is stored as iData1, by which f_GetForDay picks its records.
 */
#include "events/sevenday/every_day_hot_sale_pool.h"

#include "net/conn/ask.h"
#include "tables/base/sc_pool.h"

void EveryDayHotSalePool::f_Init() {
  for (const EveryDayHotSaleDT* row : tables().m_EveryDayHotSaleSC.f_GetAll()) {
    const auto offer = std::make_shared<EveryDayHotSalePoolDT>();
    offer->iId(row->iId);
    offer->iData1(row->iDayNum);
    offer->m_EveryDayHotSaleDT = row;
    f_Save(offer);
  }
}

EveryDayHotSalePool::List EveryDayHotSalePool::f_GetForDay(int day) const {
  return f_GetAllForData1(day);
}

// What this client does not know is not sold.
void EveryDayHotSalePool::f_Take(const Ref& offer, const hotSaleInfo& message, EM_Change change) {
  // Records from f_Init carry their row. One without it has to be turned back here, because
  // isSoldOut reads the row unchecked.
  if (!offer->m_EveryDayHotSaleDT) return MessageBox::DEBUG("每日热卖没有商品 {0}", message.taskID);
  ListPool::f_Take(offer, message, change);
}

void EveryDayHotSalePool::f_EveryDayInfo(SocketCallbackDT callbacks) {
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_EveryDayHotSaleInfo, std::move(answer), 1);
  });
}

void EveryDayHotSalePool::f_EveryDayBuy(int offerId, SocketCallbackDT callbacks) {
  // Sent as 16 bits, so offer ids have to stay below 32768.
  ask(SocketCommand::CS_EveryDayHotSaleBuy, std::move(callbacks), static_cast<int16_t>(offerId));
}

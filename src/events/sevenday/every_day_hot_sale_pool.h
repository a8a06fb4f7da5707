// What is sold for less on each of the seven days, and how much of it the player has bought.
#pragma once

#include "net/messages/shop.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/activities/every_day_hot_sale.h"

struct EveryDayHotSalePoolDT : BasePoolDT<int64_t> {
  const EveryDayHotSaleDT* m_EveryDayHotSaleDT = nullptr;
  int BuyTime = 0;

  bool isSoldOut() const { return BuyTime >= m_EveryDayHotSaleDT->iBuyMax; }
};

// Every offer has its record from the start.
class EveryDayHotSalePool : public ListPool<EveryDayHotSalePoolDT, hotSaleInfo> {
 public:
  EveryDayHotSalePool() : ListPool(SocketCommand::SC_EveryDayHotSaleBuy) {}
  void f_Init() override;

  List f_GetForDay(int day) const;

  void f_EveryDayInfo(SocketCallbackDT callbacks);  // asks once
  void f_EveryDayBuy(int offerId, SocketCallbackDT callbacks);

 private:
  void f_Read(EveryDayHotSalePoolDT& offer, const hotSaleInfo& message) override {
    offer.BuyTime = message.buyTime;
  }
  void f_Take(const Ref& offer, const hotSaleInfo& message, EM_Change change) override;

  LoadGate loaded_;
};

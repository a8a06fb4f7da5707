// What red packets can be exchanged for.
#pragma once

#include "events/festival/exchange_offer.h"
#include "net/messages/activity.h"
#include "shop/goods_pool.h"
#include "tables/events/red_packet_exchange.h"

struct RedPacketExchangePoolDT : SoldDT<RedPacketExchangeDT> {
  ExchangeOffer f_GetOffer() const;
};

class RedPacketExchangePool : public GoodsPool<RedPacketExchangePoolDT, SC_RedPacketExchangeInfo> {
 public:
  RedPacketExchangePool();

  std::vector<ExchangeOffer> f_GetOffers() const { return openOffers(f_GetAll()); }
  // Counts anew what the player could take, for EM_ReddotMsgType::RedPacketExchange.
  void f_CheckRedPoint() const;
  void f_Exchange(int id, SocketCallbackDT callbacks);
};

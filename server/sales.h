// Shops with fixed goods: what one costs, and how often a player may have it.
//
//   struct ReputationShop : Purchases {};
//   realm.on(SocketCommand::CS_QueryReputation, [](Player& player, ReadBuf&) {
//     return tellPurchases<ReputationShop, SC_QueryReputation>(player,
//                                                              gameData().m_ReputationShopSC);
//   });
//   realm.on(SocketCommand::CS_Reputation, [](Player& player, ReadBuf& request) {
//     return sell<ReputationShop, SC_QueryReputation>(
//         player, gameData().m_ReputationShopSC.f_GetSC(request.f_ReadShort()), 1);
//   });
#pragma once

#include "net/messages/result_codes.h"
#include "playerdata/award.h"
#include "server/realm.h"
#include "server/today.h"
#include "shop/goods_pool.h"

struct CrossServerBattleShopDT;

namespace server {

// What a shop remembers, for good, for the day and for the week: by rows of its table.
struct Purchases {
  std::map<int32_t, int32_t> bought;
  FIELDS(bought)
};

struct Sale {
  int32_t id = 0;
  ResourceCommonDT thing;
  AwardList price;
  int level = 0;  // of the player
  int vipExp = 0;
  int limit = 0;
  EM_ShopRefresh refresh = EM_ShopRefresh::Day;
};

Sale saleOf(const CrossServerBattleShopDT& row);
// The other tables name goods and prices alike.
template <class Row>
Sale saleOf(const Row& row) {
  const auto thing = [](int type, int id, int num) {
    return ResourceCommonDT(static_cast<EM_ResourceType>(type), id, num);
  };
  Sale sale{.id = row.iId,
            .thing = thing(row.iSailResTypeID, row.iSailResID, row.iSailResCount),
            .price = {thing(row.iTokenResTableID1, row.iTokenResID1, row.iTokenResCount1)},
            .level = row.iStoreOpenLevel};
  if (row.iTokenResTableID2 != 0)
    sale.price.push_back(thing(row.iTokenResTableID2, row.iTokenResID2, row.iTokenResCount2));
  if constexpr (requires { row.iCanBuyTimes; }) {
    constexpr int kVipExp = 6;  // what unlocks it
    sale.limit = row.iCanBuyTimes;
    sale.refresh = static_cast<EM_ShopRefresh>(row.iRefreshType);
    if (row.iOpenType == kVipExp) sale.vipExp = row.iOpenValue;
  }
  return sale;
}

// Takes the price and gives the goods, or gives the code for what is missing.
int32_t trade(Player& player, const Sale& sale, int count);

template <class Shop>
int32_t& boughtOf(Player& player, const Sale& sale) {
  switch (sale.refresh) {
    case EM_ShopRefresh::Day:
      return today<Shop>(player).bought[sale.id];
    case EM_ShopRefresh::Week:
      return thisWeek<Shop>(player).bought[sale.id];
    default:
      return player.state<Shop>().bought[sale.id];
  }
}

template <class Message>
Message purchaseMessage(int32_t id, int32_t times) {
  Message message;
  auto& [itsId, itsTimes] = message;
  itsId = static_cast<std::remove_reference_t<decltype(itsId)>>(id);
  itsTimes = static_cast<std::remove_reference_t<decltype(itsTimes)>>(times);
  return message;
}

// All that the player has bought, and nothing else.
template <class Shop, class Message, class Row>
int32_t tellPurchases(Player& player, const TableOf<Row>& table) {
  std::vector<Message> all;
  for (const Row* row : table.f_GetAll())
    if (const int32_t times = boughtOf<Shop>(player, saleOf(*row)))
      all.push_back(purchaseMessage<Message>(row->iId, times));
  player.push(all);
  return OR_Succeed;
}

template <class Shop, class Message, class Row>
int32_t sell(Player& player, const Row* row, int count) {
  if (!row || count < 1) return eOR_ParamErr;
  const Sale sale = saleOf(*row);
  int32_t& bought = boughtOf<Shop>(player, sale);
  if (isShopLimit(sale.limit) && count > sale.limit - bought) return eOR_SellOut;
  if (const int32_t refusal = trade(player, sale, count)) return refusal;
  bought += count;
  player.push(std::vector{purchaseMessage<Message>(sale.id, bought)});
  return OR_Succeed;
}

}  // namespace server

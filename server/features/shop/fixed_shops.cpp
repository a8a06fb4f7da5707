// The shops with fixed prices: that of the tower, with limits by what a player has bought, and the
// one for battle feats.
#include "framework/util/math.h"
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/running_man_shop.h"

namespace server {

namespace {

// The tables of these shops name goods and prices alike.
template <class Row>
int32_t trade(Player& player, const Row& row, int count) {
  AwardList price;
  for (const auto& [type, id, num] :
       {std::tuple(row.iTokenResTableID1, row.iTokenResID1, row.iTokenResCount1),
        std::tuple(row.iTokenResTableID2, row.iTokenResID2, row.iTokenResCount2)})
    if (type != 0)
      price.push_back(
          {static_cast<EM_ResourceType>(type), id, ccMath::f_ToInt(int64_t{num} * count)});
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  player.give(static_cast<EM_ResourceType>(row.iSailResTypeID), row.iSailResID,
              ccMath::f_ToInt(int64_t{row.iSailResCount} * count));
  return OR_Succeed;
}

// --- The tower's ---

struct TowerShop {
  int32_t day = 0;
  std::map<int32_t, uint16_t> bought;  // by the rows of the table
  FIELDS(day, bought)
};

TowerShop& shopOf(Player& player) {
  TowerShop& shop = player.state<TowerShop>();
  const int32_t today = player.realm.clock.day();
  if (std::exchange(shop.day, today) != today)
    std::erase_if(shop.bought, [](const auto& goods) {
      const RunningManShopDT* row = gameData().m_RunningManShopSC.f_GetSC(goods.first);
      return !row || row->iRefreshType != 0;
    });
  return shop;
}

int32_t tellShop(Player& player, ReadBuf& /*request*/) {
  std::vector<CMsg_SC_RunningManShopNode> all;
  for (const RunningManShopDT* row : gameData().m_RunningManShopSC.f_GetAll())
    all.push_back({static_cast<uint16_t>(row->iId), shopOf(player).bought[row->iId]});
  player.push(all);
  return OR_Succeed;
}

int32_t sell(Player& player, ReadBuf& request) {
  const RunningManShopDT* row = gameData().m_RunningManShopSC.f_GetSC(request.f_ReadShort());
  const int count = request.f_ReadShort();
  if (!row || count < 1) return eOR_ParamErr;
  if (player.level() < row->iStoreOpenLevel) return eOR_LevelLimit;
  uint16_t& bought = shopOf(player).bought[row->iId];
  if (row->iCanBuyTimes > 0 && bought + count > row->iCanBuyTimes) return eOR_SellOut;
  if (const int32_t refusal = trade(player, *row, count)) return refusal;
  bought = static_cast<uint16_t>(bought + count);
  player.push(std::vector<CMsg_SC_RunningManShopNode>{{static_cast<uint16_t>(row->iId), bought}});
  return OR_Succeed;
}

// --- For battle feats ---

int32_t sellForFeats(Player& player, ReadBuf& request) {
  const BattleFeatShopDT* row = gameData().m_BattleFeatShopSC.f_GetSC(request.f_ReadInt());
  const int count = request.f_ReadInt();
  if (!row || count < 1) return eOR_ParamErr;
  if (player.level() < row->iOpenValue) return eOR_LevelLimit;
  return trade(player, *row, count);
}

}  // namespace

void addFixedShops(Realm& realm) {
  realm.on(SocketCommand::CS_RunningManShopInit, tellShop);
  realm.on(SocketCommand::CS_RunningManShopBuy, sell);
  realm.on(SocketCommand::CS_BattleFeatBuy, sellForFeats);
}

}  // namespace server

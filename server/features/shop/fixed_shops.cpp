// The shops with fixed prices that every player has: the tower's, and those for reputation, for
// battle feats and between servers.
#include "net/messages/shop.h"
#include "server/game_data.h"
#include "server/sales.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/reputation_shop.h"
#include "tables/shop/running_man_shop.h"

namespace server {

namespace {

// These three types add nothing to Purchases. They serve as type arguments that keep the shops'
// purchases apart, so the answer that sells and the one that tells must name the same type for a
// shop.
struct TowerShop : Purchases {};
struct ReputationShop : Purchases {};
struct CrossServerShop : Purchases {};

int32_t sellOfTower(Player& player, ReadBuf& request) {
  // The row's id is read in a statement of its own, before the count. As two arguments of one
  // call, the reads could happen in either order.
  const auto* row = gameData().m_RunningManShopSC.f_GetSC(request.f_ReadShort());
  return sell<TowerShop, CMsg_SC_RunningManShopNode>(player, row, request.f_ReadShort());
}

int32_t sellForReputation(Player& player, ReadBuf& request) {
  const auto* row = gameData().m_ReputationShopSC.f_GetSC(request.f_ReadShort());
  // The request carries no count, so each one buys a single piece.
  return sell<ReputationShop, SC_QueryReputation>(player, row, 1);
}

int32_t sellBetweenServers(Player& player, ReadBuf& request) {
  // This shop sends its id and count as 32-bit numbers, while the tower sends both as shorts.
  // Reading the wrong width would shift whatever follows.
  const auto* row = gameData().m_CrossServerBattleShopSC.f_GetSC(request.f_ReadInt());
  return sell<CrossServerShop, CMsg_SC_GoodInfoNode>(player, row, request.f_ReadInt());
}

// As many as one likes.
int32_t sellForFeats(Player& player, ReadBuf& request) {
  const BattleFeatShopDT* row = gameData().m_BattleFeatShopSC.f_GetSC(request.f_ReadInt());
  const int count = request.f_ReadInt();
  // The row is dereferenced below, so a missing one is refused here, together with a count of 0 or
  // less.
  if (!row || count < 1) return eOR_ParamErr;
  Sale sale = saleOf(*row);
  // The level of this sale comes from iOpenValue, whatever saleOf has put there.
  sale.level = row->iOpenValue;
  return trade(player, sale, count);
}

}  // namespace

void addFixedShops(Realm& realm) {
  // The three shops that record purchases each have a question for them beside their purchase
  // command.
  realm.on(SocketCommand::CS_RunningManShopInit, [](Player& player, ReadBuf&) {
    return tellPurchases<TowerShop, CMsg_SC_RunningManShopNode>(player,
                                                                gameData().m_RunningManShopSC);
  });
  realm.on(SocketCommand::CS_QueryReputation, [](Player& player, ReadBuf&) {
    return tellPurchases<ReputationShop, SC_QueryReputation>(player, gameData().m_ReputationShopSC);
  });
  realm.on(SocketCommand::CS_ShopCrossServInfo, [](Player& player, ReadBuf&) {
    return tellPurchases<CrossServerShop, CMsg_SC_GoodInfoNode>(
        player, gameData().m_CrossServerBattleShopSC);
  });
  realm.on(SocketCommand::CS_RunningManShopBuy, sellOfTower);
  realm.on(SocketCommand::CS_Reputation, sellForReputation);
  realm.on(SocketCommand::CS_ShopCrossServBuy, sellBetweenServers);
  // Battle feats have a purchase command only, because sellForFeats names no Purchases type and so
  // has no counts to tell.
  realm.on(SocketCommand::CS_BattleFeatBuy, sellForFeats);
}

}  // namespace server

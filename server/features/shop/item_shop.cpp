// The item shop: prices and limits by what a player has bought today.
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "shop/shop_resource_pool.h"
#include "tables/base/tables_in_use.h"

namespace server {

namespace {

struct ItemShop {
  std::map<int32_t, int16_t> bought;  // by the rows of the table
  FIELDS(bought)
};

int32_t tellBought(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_ShopResourceInfo> all;
  for (const auto& [id, times] : today<ItemShop>(player).bought) all.push_back({id, times});
  player.push(all);
  return OR_Succeed;
}

void notePills(Player& player, const ResourceCommonDT& thing) {
  constexpr int kEnergyPill = 200, kVigorPill = 201;
  if (thing.isSame(EM_ResourceType::Good, kEnergyPill))
    note(player, Deed::EnergyPillBought, thing.mResourceNum);
  if (thing.isSame(EM_ResourceType::Good, kVigorPill))
    note(player, Deed::VigorPillBought, thing.mResourceNum);
}

int32_t sellItem(Player& player, ReadBuf& request) {
  constexpr int kAtOnce = 999;
  const TablesInUse ours(gameData());
  const int id = request.f_ReadInt(), count = request.f_ReadInt();
  ShopResourcePoolDT goods;
  goods.m_Template = gameData().m_ShopResourceSC.f_GetSC(id);
  if (!goods.m_Template || count < 1 || count > kAtOnce) return eOR_ParamErr;
  if (player.level() < goods.m_Template->iShowLv) return eOR_LevelLimit;
  int16_t& bought = today<ItemShop>(player).bought[id];
  goods.m_iBuyTimes = bought;
  if (count > goods.f_GetLeft(player.vipLevel())) return eOR_TimesLimit;
  if (const int32_t refusal = takeCosts(player, goods.f_GetPrices(count))) return refusal;

  ResourceCommonDT thing = goods.f_GetGoods();
  thing.mResourceNum *= count;
  player.give(thing.mResourceType, thing.mResourceId, thing.mResourceNum);
  notePills(player, thing);
  bought = static_cast<int16_t>(std::min<int>(bought + count, INT16_MAX));
  player.push(std::vector<SC_ShopResourceInfo>{{id, bought}},
              {{static_cast<int32_t>(EM_Change::Changed)}});
  return OR_Succeed;
}

}  // namespace

void addItemShop(Realm& realm) {
  realm.on(SocketCommand::CS_ShopResourceInfo, tellBought);
  realm.on(SocketCommand::CS_ShopResourceBuy, sellItem);
}

}  // namespace server

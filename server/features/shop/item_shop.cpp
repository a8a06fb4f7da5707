// The item shop: prices and limits by what a player has bought today.
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "shop/shop_resource_pool.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

// The counts are reached through today, so they hold for the current day only.
struct ItemShop {
  std::map<int32_t, int16_t> bought;  // by the rows of the table
  FIELDS(bought)
};

int32_t tellBought(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_ShopResourceInfo> all;
  // Only rows with an entry are sent. An entry may be 0, since sellThings creates one before it
  // checks the limit.
  for (const auto& [id, times] : today<ItemShop>(player).bought) all.push_back({id, times});
  player.push(all);
  return OR_Succeed;
}

int32_t sellThings(Player& player, ReadBuf& request) {
  constexpr int kAtOnce = 999;
  const int id = request.f_ReadInt(), count = request.f_ReadInt();
  const ShopResourceDT* row = gameData().m_ShopResourceSC.f_GetSC(id);
  if (!row || count < 1 || count > kAtOnce) return eOR_ParamErr;
  if (player.level() < row->iShowLv) return eOR_LevelLimit;
  // The reference is used again after payment. It stays valid while other rows are added, because
  // a std::map does not move its elements.
  int16_t& bought = today<ItemShop>(player).bought[id];
  ShopResourcePoolDT goods;
  goods.m_Template = row;
  // The row and the number already bought must both be set before f_GetLeft and f_GetPrices are
  // asked.
  goods.m_iBuyTimes = bought;
  if (count > goods.f_GetLeft(player.vipLevel())) return eOR_TimesLimit;
  // This is the last step that can refuse, so goods are given and counted only once they are paid
  // for.
  if (const int32_t refusal = takeCosts(player, goods.f_GetPrices(count))) return refusal;
  const ResourceCommonDT thing = goods.f_GetGoods();
  // The row's own amount is multiplied: 3 purchases of a row that holds 5 give 15.
  player.give(thing.mResourceType, thing.mResourceId, thing.mResourceNum * count);
  // The sum is capped before it is narrowed. 32,700 + 100 would otherwise wrap to -32,736, and the
  // player would seem to have bought less than nothing.
  bought = static_cast<int16_t>(std::min<int>(bought + count, INT16_MAX));
  const std::pair<int, Deed> counted[] = {{GameParamConst::EnergyGoodId, Deed::EnergyPillBought},
                                          {GameParamConst::VigorGoodId, Deed::VigorPillBought},
                                          {GameParamConst::CrusadeToken, Deed::CrusadeTokenBought}};
  // The deed counts purchases, not the pieces each of them holds.
  for (const auto& [goodsId, deed] : counted)
    if (row->iTempId == goodsId) note(player, deed, count);
  player.push(std::vector<SC_ShopResourceInfo>{{id, bought}},
              {{static_cast<int32_t>(EM_Change::Changed)}});
  return OR_Succeed;
}

}  // namespace

void addItemShop(Realm& realm) {
  realm.on(SocketCommand::CS_ShopResourceInfo, tellBought);
  realm.on(SocketCommand::CS_ShopResourceBuy, sellThings);
}

}  // namespace server

// The item shop: prices and limits by what a player has bought today.
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "shop/shop_resource_pool.h"
#include "tables/base/tables_in_use.h"
#include "tables/game/game_param_const.h"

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

int32_t sellThings(Player& player, ReadBuf& request) {
  const TablesInUse ours(gameData());
  const int id = request.f_ReadInt(), count = request.f_ReadInt();
  const ShopResourceDT* row = gameData().m_ShopResourceSC.f_GetSC(id);
  if (!row || count < 1) return eOR_ParamErr;
  ShopResourcePoolDT goods;
  goods.m_Template = row;
  int16_t& bought = today<ItemShop>(player).bought[id];
  const int limit = goods.f_GetLimit(player.vipLevel());
  if (limit > 0 && bought + count > limit) return eOR_TimesLimit;

  for (int i = 0; i < count; ++i) {
    goods.m_iBuyTimes = bought++;
    const AwardList price{{EM_ResourceType::Money, eUserAttr_Sycee, goods.f_GetPrice()}};
    if (const int32_t refusal = takeCosts(player, price)) return refusal;
    player.give(static_cast<EM_ResourceType>(row->iType), row->iTempId, row->iNum);
  }
  if (row->iTempId == GameParamConst::EnergyGoodId) note(player, Deed::EnergyPillBought, count);
  if (row->iTempId == GameParamConst::VigorGoodId) note(player, Deed::VigorPillBought, count);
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

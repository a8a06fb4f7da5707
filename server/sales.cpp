/*
 * Turns a row of the cross-server battle shop into a Sale, and carries out a trade for any shop.
 * The level and VIP limits come first, then the price is taken, and the goods are given last, so
 * that a refusal gives nothing.
 */
#include "server/sales.h"

#include "framework/util/math.h"
#include "server/awards.h"
#include "tables/shop/cross_server_battle_shop.h"

namespace server {

Sale saleOf(const CrossServerBattleShopDT& row) {
  return {
      .id = row.iId,
      .thing = {static_cast<EM_ResourceType>(row.iResourceType), row.iResourceId, row.iResourceNum},
      .price = {{EM_ResourceType::Money, eUserAttr_CrossServerScore, row.iNeedScore}},
      .level = row.iShowLv,
      .limit = row.iBuyTimesLimit};
}

int32_t trade(Player& player, const Sale& sale, int count) {
  if (player.level() < sale.level) return eOR_LevelLimit;
  if (player.attribute(eUserAttr_Vip) < sale.vipExp) return eOR_VipLimit;
  const auto many = [count](const ResourceCommonDT& one) {
    return ccMath::f_ToInt(int64_t{one.mResourceNum} * count);
  };
  // A copy, because the sale's own price is for one piece: 3 pieces at 20 each take 60.
  AwardList price = sale.price;
  for (ResourceCommonDT& one : price) one.mResourceNum = many(one);
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  player.give(sale.thing.mResourceType, sale.thing.mResourceId, many(sale.thing));
  return OR_Succeed;
}

}  // namespace server

/*
 * Gives for each kind of gear a function from a level to what the step to the next one takes. Each
 * reads its table when called and returns 0 where there is no row. The quality is captured by
 * value, so the function can outlive the call that made it.
 */
#include "equipment/gear_levels.h"

#include "playerdata/base_goods_pool.h"
#include "tables/equipment/equip_consume.h"
#include "tables/equipment/equip_intensify_consume.h"
#include "tables/equipment/treasure_up_consume.h"

namespace {

constexpr int kLevelsOfAQuality = 1000;  // ids that belong to one

// The row with the id of the next level.
int rowOf(int quality, int level) {
  // Quality 5 at level 12 gives 5013.
  return quality * kLevelsOfAQuality + level + 1;
}

}  // namespace

std::vector<int> f_GetRefineStones() {
  return BaseGoodsPool::f_GetGoodsForEffect(kEquipRefineExp);
}

LevelNeed f_GetEquipIntenNeed(int quality) {
  return [quality](int level) {
    // This table has one row for a level, and the quality picks the price within it.
    const EquipIntensifyConsumeDT* row = tables().m_EquipIntensifyConsumeSC.f_GetSC(level + 1);
    return row ? row->iMoney(quality) : 0;
  };
}

LevelNeed f_GetEquipRefineNeed(int quality) {
  return [quality](int level) {
    const EquipConsumeDT* row = tables().m_EquipConsumeSC.f_GetSC(rowOf(quality, level));
    // The limit holds even if the table goes on: from level 50 the need is 0.
    return row && level < kTopRefineOfEquip ? row->iRefineExp : 0;
  };
}

LevelNeed f_GetTreasureIntenNeed(int quality) {
  return [quality](int level) {
    const TreasureUpConsumeDT* row = tables().m_TreasureUpConsumeSC.f_GetSC(rowOf(quality, level));
    return row ? row->iIntensifyExp : 0;
  };
}

/*
 * Registers the bag pages and BagList, each under its class name as a string. Renaming a class
 * does not change its string, so lookups by name keep working.
 */
#include "bags/types.h"

#include "bags/awaken_equip_bag_page.h"
#include "bags/card_bag_page.h"
#include "bags/equip_bag_page.h"
#include "bags/goods_bag_page.h"
#include "bags/treasure_bag_page.h"
#include "engine/scene/component_type.h"

void registerBagsTypes(ComponentTypes& types) {
  types.add<AwakenEquipBagPage>("AwakenEquipBagPage");
  types.add<BagList>("BagList");
  types.add<CardBagPage>("CardBagPage");
  types.add<EquipBagPage>("EquipBagPage");
  types.add<GoodsBagPage>("GoodsBagPage");
  types.add<TreasureBagPage>("TreasureBagPage");
}

/*
 * Gathers the component registration of the folders in one call, and sets up what else belongs to
 * it: the start of the profab pool, the player's pools and the payments.
 */
#include "assembly/game_types.h"

#include "activities/types.h"
#include "assembly/ui_profab_pool.h"
#include "bags/types.h"
#include "battle/types.h"
#include "boot/types.h"
#include "cards/types.h"
#include "challenges/types.h"
#include "dungeon/types.h"
#include "equipment/types.h"
#include "events/types.h"
#include "home/types.h"
#include "legion/types.h"
#include "looks/looks.h"
#include "player/types.h"
#include "pvp/types.h"
#include "services/moments.h"
#include "shop/pay/payments.h"
#include "shop/types.h"
#include "social/types.h"
#include "team/types.h"
#include "ui/types.h"

void registerGameTypes(engine::ComponentTypes& types) {
  looks::use();
  registerBootTypes(types);
  registerUiTypes(types);
  registerHomeTypes(types);
  registerBattleTypes(types);
  registerTeamTypes(types);
  registerCardsTypes(types);
  registerBagsTypes(types);
  registerDungeonTypes(types);
  registerChallengesTypes(types);
  registerPvpTypes(types);
  registerEquipmentTypes(types);
  registerLegionTypes(types);
  registerShopTypes(types);
  registerSocialTypes(types);
  registerActivitiesTypes(types);
  registerEventsTypes(types);
  registerPlayerTypes(types);
  // f_Init is only queued here, not run. As the entry is appended, a second call of
  // registerGameTypes would queue it twice.
  moments().starts.push_back(&UIProfabPool::f_Init);
  registerPlayerData();
  registerPayments();
}

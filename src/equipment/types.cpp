/*
 * Enters the pages and tabs for equipment, treasures, grabbing and recycling in the table of
 * component types, each under a name. It keeps no state of its own and only fills the table it is
 * handed.
 */
#include "equipment/types.h"

#include "engine/scene/component_type.h"
#include "equipment/grab/grab_sweep_result_page.h"
#include "equipment/grab/grab_treasure_finish_page.h"
#include "equipment/grab/grab_treasure_page.h"
#include "equipment/grab/one_key_grab_treasure_page.h"
#include "equipment/grab/select_opponent_page.h"
#include "equipment/manage/equip_inten_tab.h"
#include "equipment/manage/equip_refine_tab.h"
#include "equipment/manage/equip_star_tab.h"
#include "equipment/manage/one_key_equip_refine.h"
#include "equipment/manage/one_key_transure_up_lv.h"
#include "equipment/manage/strengthen_master_page.h"
#include "equipment/manage/treasure_inten_tab.h"
#include "equipment/manage/treasure_refine_tab.h"
#include "equipment/recycle/recycle.h"

// The names are plain strings that the compiler does not compare with the types. Renaming a class
// leaves its string as it was, so whatever looks a type up by name must be changed along with the
// string, odd spellings included.
void registerEquipmentTypes(ComponentTypes& types) {
  types.add<GrabSweepResultPage>("GrabSweepResultPage");
  types.add<GrabTreasureFinishPage>("GrabTreasureFinishPage");
  types.add<GrabTreasurePage>("GrabTreasurePage");
  types.add<OneKeyGrabTreasurePage>("OneKeyGrabTreasurePage");
  types.add<Recycle>("Recycle");
  types.add<SelectOpponentPage>("SelectOpponentPage");
  // This type, EquipManage and TreasureManage have no include of their own above; they come in
  // through the headers of other pages.
  types.add<GearIntroTab>("GearIntroTab");
  types.add<EquipManage>("EquipManage");
  types.add<EquipIntenTab>("EquipIntenTab");
  types.add<EquipRefineTab>("EquipRefineTab");
  types.add<EquipStarTab>("EquipStarTab");
  types.add<OneKeyEquipRefine>("OneKeyEquipRefine");
  types.add<OneKeyTransureUpLv>("OneKeyTransureUpLv");
  types.add<TreasureManage>("TreasureManage");
  types.add<TreasureIntenTab>("TreasureIntenTab");
  types.add<TreasureRefineTab>("TreasureRefineTab");
  types.add<StrengthenMasterPage>("StrengthenMasterPage");
}

#include "equipment/types.h"

#include "engine/scene/component_type.h"
#include "equipment/grab/grab_sweep_result_page.h"
#include "equipment/grab/grab_treasure_finish_page.h"
#include "equipment/grab/grab_treasure_page.h"
#include "equipment/grab/one_key_grab_treasure_page.h"
#include "equipment/grab/select_opponent_page.h"

void registerEquipmentTypes(ComponentTypes& types) {
  types.add<GrabSweepResultPage>("GrabSweepResultPage");
  types.add<GrabTreasureFinishPage>("GrabTreasureFinishPage");
  types.add<GrabTreasurePage>("GrabTreasurePage");
  types.add<OneKeyGrabTreasurePage>("OneKeyGrabTreasurePage");
  types.add<SelectOpponentPage>("SelectOpponentPage");
}

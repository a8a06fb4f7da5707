#include "battle/types.h"

#include "battle/result/battle_finish_page.h"
#include "engine/scene/component_type.h"

void registerBattleTypes(ComponentTypes& types) {
  types.add<BattleFinishPage>("BattleFinishPage");
  types.add<LoseWays>("LoseWays");
}

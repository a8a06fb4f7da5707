/*
 * Adds the component types of a fight to a table under their names, and ties the fight to two
 * hooks that other code calls: the question whether somebody is fighting, and the list of things
 * to do when a scene ends.
 */
#include "battle/types.h"

#include "battle/battle_config.h"
#include "battle/battle_main.h"
#include "battle/fight_gallery.h"
#include "battle/fit_skill.h"
#include "battle/record/battle_data_pool.h"
#include "battle/replay/battle_manager.h"
#include "battle/result/battle_finish_page.h"
#include "battle/result/battle_form_fragment_page.h"
#include "engine/scene/component_type.h"
#include "playerdata/data_pool.h"
#include "services/moments.h"
#include "services/static_value.h"

void registerBattleTypes(ComponentTypes& types) {
  types.add<BattleMain>("BattleMain");
  types.add<BattleFinishPage>("BattleFinishPage");
  types.add<BattleFormFragmentPage>("BattleFormFragmentPage");
  types.add<BattleManager>("BattleManager");
  types.add<BattleMaskBG>("BattleMaskBG");
  types.add<BattlePop>("BattlePop");
  types.add<CharActionController>("CharActionController");
  types.add<FightGallery>("FightGallery");
  types.add<FitSkill>("FitSkill");
  types.add<HpMpPanel>("HpMpPanel");
  types.add<LoseWays>("LoseWays");
  types.add<MagicEffect>("MagicEffect");
  types.add<RoleControl>("RoleControl");
  types.add<TextControl>("TextControl");
  // Assigned, not appended: there is one answer for the whole program, read anew from the fight's
  // settings whenever it is asked.
  moments().isFighting = [] { return staticValue().m_Param<BattleCommonConfig>().isAskedFor; };
  // A fight that the player has left is not shown in the next one's place.
  moments().sceneEnds.push_back([] {
    // While m_curScene is BattleMain the pool keeps its content. Its pointer is tested too, since
    // this hook can run when no pool has been made.
    if (staticValue().m_curScene != EM_Scene::BattleMain && pools().m_BattleDataPool)
      pools().m_BattleDataPool->f_Reset();
  });
}

#include "challenges/types.h"

#include "boot/moments.h"
#include "challenges/patrol/land/land_panels.h"
#include "challenges/patrol/land/patrol_pickers.h"
#include "challenges/patrol/patrol_award_onekey_page.h"
#include "challenges/patrol/patrol_onekey_page.h"
#include "challenges/patrol/patrol_page.h"
#include "challenges/patrol/patrol_result_pages.h"
#include "challenges/patrol/patrol_skill_page.h"
#include "challenges/patrol/patrol_visit_friend_page.h"
#include "challenges/rebels/rebel_army.h"
#include "challenges/rebels/rebel_award_panel.h"
#include "challenges/rebels/rebel_details_panel.h"
#include "challenges/rebels/rebel_fight_pages.h"
#include "challenges/rebels/rebel_rank_panel.h"
#include "engine/scene/component_type.h"

void registerChallengesTypes(ComponentTypes& types) {
  types.add<CanAttackPanel>("CanAttackPanel");
  types.add<CanPatrolPanel>("CanPatrolPanel");
  types.add<PatrolAwardOnekeyPage>("PatrolAwardOnekeyPage");
  types.add<PatrolBattleFinishPage>("PatrolBattleFinishPage");
  types.add<PatrolItem>("PatrolItem");
  types.add<PatrolLandPage>("PatrolLandPage");
  types.add<PatrolOnekeyPage>("PatrolOnekeyPage");
  types.add<PatrolPacifyAwardPage>("PatrolPacifyAwardPage");
  types.add<PatrolPage>("PatrolPage");
  types.add<PatrolSelectCardPage>("PatrolSelectCardPage");
  types.add<PatrolSelectTimePage>("PatrolSelectTimePage");
  types.add<PatrolSelectTypePage>("PatrolSelectTypePage");
  types.add<PatrolSkillItem>("PatrolSkillItem");
  types.add<PatrolSkillPage>("PatrolSkillPage");
  types.add<PatrolTypeTimeItem>("PatrolTypeTimeItem");
  types.add<PatrolVisitFriendPage>("PatrolVisitFriendPage");
  types.add<PatrolingPanel>("PatrolingPanel");
  types.add<RebelArmy>("RebelArmy");
  types.add<RebelArmyFinish>("RebelArmyFinish");
  types.add<RebelAwardPanel>("RebelAwardPanel");
  types.add<RebelAymyTriggen>("RebelAymyTriggen");
  types.add<RebelDetailsPanel>("RebelDetailsPanel");
  types.add<RebelItem>("RebelItem");
  types.add<RebelRankPanel>("RebelRankPanel");
  moments().dungeonShown.push_back(&RebelAymyTriggen::f_TellOfRebel);
}

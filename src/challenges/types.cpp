#include "challenges/types.h"

#include "boot/moments.h"
#include "challenges/rebels/rebel_army.h"
#include "challenges/rebels/rebel_award_panel.h"
#include "challenges/rebels/rebel_details_panel.h"
#include "challenges/rebels/rebel_fight_pages.h"
#include "challenges/rebels/rebel_rank_panel.h"
#include "engine/scene/component_type.h"

void registerChallengesTypes(ComponentTypes& types) {
  types.add<RebelArmy>("RebelArmy");
  types.add<RebelArmyFinish>("RebelArmyFinish");
  types.add<RebelAwardPanel>("RebelAwardPanel");
  types.add<RebelAymyTriggen>("RebelAymyTriggen");
  types.add<RebelDetailsPanel>("RebelDetailsPanel");
  types.add<RebelItem>("RebelItem");
  types.add<RebelRankPanel>("RebelRankPanel");
  moments().dungeonShown.push_back(&RebelAymyTriggen::f_TellOfRebel);
}

/*
 * Registers the windows, tabs and panels of the cards directory with the ComponentTypes it is
 * given, each under a string name. The string is spelled like its class but is a literal of its
 * own, so renaming a class leaves the registered name as it was, and the compiler does not notice
 * when the two differ. A further component of this group needs its header included here and one
 * more call of add.
 */
#include "cards/types.h"

#include "cards/card_show_page.h"
#include "cards/details/card_property_detail_page.h"
#include "cards/details/fate_pages.h"
#include "cards/details/skill_pages.h"
#include "cards/exchange/card_change_page.h"
#include "cards/exchange/transmigration_treasure_page.h"
#include "cards/property/artifact_tab.h"
#include "cards/property/awaken_item_panel.h"
#include "cards/property/evolve_tab.h"
#include "cards/property/fate_tab.h"
#include "cards/property/intro_tab.h"
#include "cards/property/level_display.h"
#include "cards/property/level_tab.h"
#include "cards/property/sky_tab.h"
#include "engine/scene/component_type.h"

void registerCardsTypes(ComponentTypes& types) {
  types.add<CardChangePage>("CardChangePage");
  types.add<CardShowPage>("CardShowPage");
  types.add<TransmigrationTreasurePage>("TransmigrationTreasurePage");
  types.add<CardPropertyDetailPage>("CardPropertyDetailPage");
  types.add<FateIntroDetailPage>("FateIntroDetailPage");
  types.add<FateTrip>("FateTrip");
  types.add<SkillInfoPage>("SkillInfoPage");
  types.add<SkillIntroDetailPage>("SkillIntroDetailPage");

  types.add<CardProperty>("CardProperty");
  types.add<ArtifactTab>("ArtifactTab");
  types.add<AwakenItemPanel>("AwakenItemPanel");
  types.add<AwakenTab>("AwakenTab");
  types.add<EvolveTab>("EvolveTab");
  types.add<FateTab>("FateTab");
  types.add<IntroTab>("IntroTab");
  types.add<LevelTab>("LevelTab");
  types.add<SkyTab>("SkyTab");
  types.add<UpdatePro>("UpdatePro");
  types.add<UpdateUp_Pro>("UpdateUp_Pro");
}

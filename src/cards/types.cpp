#include "cards/types.h"

#include "cards/details/card_property_detail_page.h"
#include "cards/details/fate_pages.h"
#include "cards/details/skill_pages.h"
#include "engine/scene/component_type.h"

void registerCardsTypes(ComponentTypes& types) {
  types.add<CardPropertyDetailPage>("CardPropertyDetailPage");
  types.add<FateIntroDetailPage>("FateIntroDetailPage");
  types.add<FateTrip>("FateTrip");
  types.add<SkillInfoPage>("SkillInfoPage");
  types.add<SkillIntroDetailPage>("SkillIntroDetailPage");
}

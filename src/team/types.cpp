#include "team/types.h"

#include "engine/scene/component_type.h"
#include "team/lineup/line_up_page.h"
#include "team/lineup/select_card_page.h"

void registerTeamTypes(ComponentTypes& types) {
  types.add<LineUpPage>("LineUpPage");
  types.add<SelectCardPage>("SelectCardPage");
}

#include "team/types.h"

#include "engine/scene/component_type.h"
#include "team/lineup/line_up_page.h"
#include "team/lineup/one_inten.h"
#include "team/lineup/select_card_page.h"
#include "team/lineup/select_equip_page.h"
#include "team/visit/view_player_line_up_page.h"

void registerTeamTypes(ComponentTypes& types) {
  types.add<LineUpPage>("LineUpPage");
  types.add<OneInten>("OneInten");
  types.add<SelectCardPage>("SelectCardPage");
  types.add<SelectEquipPage>("SelectEquipPage");
  types.add<ViewPlayerLineUpPage>("ViewPlayerLineUpPage");
}

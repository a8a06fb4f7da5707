/*
 * Enters the components of the line-up screens in the given ComponentTypes under strings equal to
 * their class names. The compiler does not compare the two, so a renamed class leaves its string
 * behind. ViewPlayerLineUpPageParam::kPage repeats one of these strings and has to change together
 * with it.
 */
#include "team/types.h"

#include "engine/scene/component_type.h"
#include "team/arrangement/cloth_array_page.h"
#include "team/arrangement/cloth_field.h"
#include "team/formation/battle_form_page.h"
#include "team/lineup/line_up_page.h"
#include "team/lineup/one_inten.h"
#include "team/lineup/select_card_page.h"
#include "team/lineup/select_equip_page.h"
#include "team/recommend/recommend_team_page.h"
#include "team/reinforce/reinforce_view.h"
#include "team/visit/view_player_line_up_page.h"

void registerTeamTypes(ComponentTypes& types) {
  types.add<LineUpPage>("LineUpPage");
  types.add<OneInten>("OneInten");
  types.add<ReinforceView>("ReinforceView");
  types.add<ClothArrayPage>("ClothArrayPage");
  types.add<ClothField>("ClothField");
  types.add<BattleFormPage>("BattleFormPage");
  types.add<RecommendTeamPage>("RecommendTeamPage");
  types.add<SelectCardPage>("SelectCardPage");
  types.add<SelectEquipPage>("SelectEquipPage");
  types.add<ViewPlayerLineUpPage>("ViewPlayerLineUpPage");
}

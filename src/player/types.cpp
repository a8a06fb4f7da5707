/*
 * Registers the pages and the dress panel under strings equal to their class names, the same
 * strings by which RenamePage, BugReportPage and UserInfoPage are opened elsewhere.
 */
#include "player/types.h"

#include "engine/scene/component_type.h"
#include "player/award_centre_page.h"
#include "player/bug_report_page.h"
#include "player/dress_panel.h"
#include "player/good_use_and_buy_page.h"
#include "player/look_player_info_page.h"
#include "player/rename_page.h"
#include "player/use_good_onekey_page.h"
#include "player/user_info_page.h"

// A renamed class needs its string here and the strings that open it changed together.
void registerPlayerTypes(engine::ComponentTypes& types) {
  types.add<AwardCentrePage>("AwardCentrePage");
  types.add<BugReportPage>("BugReportPage");
  types.add<DressPanel>("DressPanel");
  types.add<GoodUseAndBuyPage>("GoodUseAndBuyPage");
  types.add<LookPlayerInfoPage>("LookPlayerInfoPage");
  types.add<RenamePage>("RenamePage");
  types.add<UseGoodOnekeyPage>("UseGoodOnekeyPage");
  types.add<UserInfoPage>("UserInfoPage");
}

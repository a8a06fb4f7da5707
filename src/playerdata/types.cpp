/*
 * Pairs the player's page classes with the names under which the engine's type registry knows
 * them.
 */
#include "playerdata/types.h"

#include "engine/scene/component_type.h"
#include "playerdata/pages/award_centre_page.h"
#include "playerdata/pages/bug_report_page.h"
#include "playerdata/pages/dress_panel.h"
#include "playerdata/pages/good_use_and_buy_page.h"
#include "playerdata/pages/look_player_info_page.h"
#include "playerdata/pages/rename_page.h"
#include "playerdata/pages/use_good_onekey_page.h"
#include "playerdata/pages/user_info_page.h"

// The compiler does not compare a text with its class, so whoever renames a class has to change
// both. A new page needs its include and a line here.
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

/*
 * Ties the component classes of the event pages to the names by which templates refer to them. It
 * holds no state: one call fills the registry that the caller passes in, and has to come before a
 * template that uses one of these names is built.
 */
#include "events/types.h"

#include "engine/scene/component_type.h"
#include "events/festival/exchange_ctl.h"
#include "events/festival/festival_awards_ctl.h"
#include "events/festival/mammon_gifts_ctl.h"
#include "events/festival/new_year_act_page.h"
#include "events/festival/new_year_selling_page.h"
#include "events/festival/step_board.h"
#include "events/goddress/limit_god_equip_act_page.h"
#include "events/sevenday/every_day_hot_sale_page.h"
#include "events/sevenday/seven_day_activity_page.h"
#include "events/skyfortune/sky_fortune_page.h"
#include "events/turntable/turntable_page.h"

// The names are plain strings, which the compiler does not compare with the classes: whoever
// renames a class has to keep its string or change the templates too. A new component needs its
// header above and an entry here.
void registerEventsTypes(engine::ComponentTypes& types) {
  types.add<EveryDayHotSalePage>("EveryDayHotSalePage");
  types.add<FestivalExchangeCtl>("FestivalExchangeCtl");
  types.add<LimitGodEquipActPage>("LimitGodEquipActPage");
  types.add<MammonSendGiftsPage>("MammonSendGiftsPage");
  types.add<MammonSendGiftsPage2>("MammonSendGiftsPage2");
  types.add<MutiRechargeCtl>("MutiRechargeCtl");
  types.add<NewYearActPage>("NewYearActPage");
  types.add<NewYearRecruitGiftCtl>("NewYearRecruitGiftCtl");
  types.add<NewYearSellingPage>("NewYearSellingPage");
  types.add<NewYearSignCtl>("NewYearSignCtl");
  types.add<OldFestivalsPage>("OldFestivalsPage");
  types.add<RedPacketExchangeCtl>("RedPacketExchangeCtl");
  types.add<RedPacketTaskCtl>("RedPacketTaskCtl");
  types.add<SevenDayActivityPage>("SevenDayActivityPage");
  types.add<SingleRechargeCtl>("SingleRechargeCtl");
  types.add<SkyFortuneCtl>("SkyFortuneCtl");
  types.add<SkyFortunePage>("SkyFortunePage");
  types.add<StepBoard>("StepBoard");
  types.add<TotalConsumptionPage>("TotalConsumptionPage");
  types.add<TurntablePage>("TurntablePage");
}

/*
 * Ties the component classes of the activities to the strings by which templates name them.
 * registerGameTypes calls the one function here along with those of the other folders, handing the
 * same registry to each.
 */
#include "activities/types.h"

#include "activities/activity_page.h"
#include "activities/daily/act_ban_quet_ctl.h"
#include "activities/daily/act_grand_sign_ctl.h"
#include "activities/daily/act_login_gift_ctl.h"
#include "activities/daily/act_lucky_symbol_ctl.h"
#include "activities/daily/act_month_card_ctl.h"
#include "activities/daily/act_user_sign_ctl.h"
#include "activities/daily/act_wealth_man_ctl.h"
#include "activities/daily/online_award_ctl.h"
#include "activities/discount/time_discount_page.h"
#include "activities/exchange_code_ctl.h"
#include "activities/funds/open_serv_fund_tabs.h"
#include "activities/funds/ten_sycee_ctl.h"
#include "activities/funds/week_fund_ctl.h"
#include "activities/gifts/rank_gift_page.h"
#include "activities/roses/valentines_day_page.h"
#include "engine/scene/component_type.h"

// The compiler checks the class but not the string, so a renamed or misspelt string still builds,
// and templates that use the old name would no longer match. A class and its string have to be
// changed together with those templates.
void registerActivitiesTypes(engine::ComponentTypes& types) {
  types.add<ActivityPage>("ActivityPage");
  types.add<ActivityGallery>("ActivityGallery");
  types.add<ExchangeCodeCtl>("ExchangeCodeCtl");
  types.add<ActBanQuetCtl>("ActBanQuetCtl");
  types.add<ActLuckySymbolCtl>("ActLuckySymbolCtl");
  types.add<ActWealthManCtl>("ActWealthManCtl");
  types.add<ActMonthCardCtl>("ActMonthCardCtl");
  types.add<ActGrandSignCtl>("ActGrandSignCtl");
  types.add<ActUserSignCtl>("ActUserSignCtl");
  types.add<OnlineAwardCtl>("OnlineAwardCtl");
  types.add<ActOpenServFundCtl>("ActOpenServFundCtl");
  types.add<ActOpenWelfareCtl>("ActOpenWelfareCtl");
  types.add<TenSyceeCtl>("TenSyceeCtl");
  types.add<RankGiftPage>("RankGiftPage");
  // The string has the class's own spelling and differs from "TimeDiscountPage", the page that the
  // home button opens.
  types.add<TimeDiscounPage>("TimeDiscounPage");
  types.add<DiscountPropTab>("DiscountPropTab");
  types.add<ReduceRechargeTab>("ReduceRechargeTab");
  types.add<DiscountWelfareTab>("DiscountWelfareTab");
  types.add<ValentinesDayPage>("ValentinesDayPage");
  types.add<WeekFundCtl>("WeekFundCtl");
  types.add<ActLoginGiftCtl>("ActLoginGiftCtl");
  types.add<ActLoginGiftNewServCtl>("ActLoginGiftNewServCtl");
}

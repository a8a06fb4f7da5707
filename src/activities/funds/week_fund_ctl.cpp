/*
 * Draws the fund that the pool knows, with its seven days as steps and the time left, and sends
 * the player to recharge as long as it is not bought. Both stateOf and captionOf judge a day by
 * the pool's state and its next day, so that just the earliest open day can be taken.
 */
#include "activities/funds/week_fund_ctl.h"

#include "activities/funds/week_fund_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/countdown.h"
#include "ui/navigation.h"
#include "ui/painters.h"

namespace {

// Texts of the translation table.
enum Text { UntilTaken = 1385, UntilBought, NoInfo = 1393, NotTaken };

// Indexed by day from 0, so it needs an entry for each of kDays.
constexpr const char* kDayNames[] = {"第一天", "第二天", "第三天", "第四天",
                                     "第五天", "第六天", "第七天"};

WeekFundPool& pool() {
  return *pools().m_WeekFundPool;
}

// With day 0 taken and days 1 and 2 both CanGet, f_GetNextDay gives 1: day 1 can be taken, and day
// 2 has to wait for it. When nothing can be taken it gives kDays, which matches no step.
AwardStep::State stateOf(int day) {
  const auto state = pool().f_GetState(day);
  return AwardStep::f_GetState(state == WeekFundPool::HasGet, day == pool().f_GetNextDay());
}

// Instead of the usual.
const char* captionOf(int day) {
  if (pool().f_GetState(day) == WeekFundPool::OverGet) return "已过期";
  const bool waits = pool().f_GetState(day) == WeekFundPool::CanGet && day != pool().f_GetNextDay();
  return waits ? "待领取" : "";  // for the day before
}

}  // namespace

WeekFundCtl::WeekFundCtl() : DataTab(NoInfo) {}

void WeekFundCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnReCharge, this, [this] { UITool::f_GotoPage(*mParentUI, Places::kRecharge); });
}

void WeekFundCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_QueryWeekFundInfo(std::move(callbacks));
}

void WeekFundCtl::f_Draw() {
  const WeekFundDT* fund = pool().f_GetCurWeekFund();
  // Button and countdown are set before the early return, so that without a fund both are hidden.
  BtnReCharge->active(fund && !pool().f_IsBought());
  UILableEndTime->active(fund != nullptr);
  if (!fund) return;
  RechargeText->text(pool().f_IsBought()
                         ? "已购买，每日可领取一份"
                         : formatted("发售期间累计充值{0}元即可获得", fund->iRechargeNum));
  UITool::f_SetItems(AwardParent, readAwards(fund->szNote));
  UITool::f_CountDown(
      UILableEndTime, pool().f_GetEnd(),
      CommonTools::f_GetTransLanguage(pool().f_IsBought() ? UntilTaken : UntilBought) + "{0}");
  drawDays(*fund);
}

void WeekFundCtl::drawDays(const WeekFundDT& fund) {
  std::vector<AwardStep> steps;
  for (int day = 0; day < WeekFundPool::kDays; ++day)
    steps.push_back({.id = day,
                     .title = kDayNames[day],
                     .awards = WeekFundPool::f_GetAwards(fund, day),
                     .state = stateOf(day),
                     .button = captionOf(day)});
  Steps->f_Show(std::move(steps), {this, [this] { pool().f_GetWeekFundAward(f_Gain(NotTaken)); }});
}

/*
 * Lists the days of the grand sign-in as award steps and acts on the one tapped. Each draw works
 * out the states afresh from the sign and recharge pools, and OnStep follows the state stored in
 * the step.
 */
#include "activities/daily/act_grand_sign_ctl.h"

#include "activities/daily/sign_pool.h"
#include "playerdata/data_pool.h"
#include "shop/pay/recharge_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

// Texts of the translation table.
enum Text { BeginsAnew = 1299, NotSigned = 1301, Recharged = 1303 };

constexpr SignType kGrand = SignType::GrandSign;

SignPool& pool() {
  return *pools().m_SignPool;
}

// The next day can be signed once a day, after a recharge.
AwardStep::State stateOf(int day) {
  // With 3 days signed, day 3 is Taken and day 5 Locked. Day 4 is Locked if today's signing is
  // done; otherwise it is Ready once today's recharge reaches kRecharge, and Way below that.
  const int signedDays = pool().f_GetSignedCount(kGrand);
  if (day <= signedDays) return AwardStep::Taken;
  if (day > signedDays + 1 || pool().CheckIsSignToday(kGrand)) return AwardStep::Locked;
  return pools().m_RechargePool->f_GetAllRechageMoneyToday() >= SignPool::kRecharge
             ? AwardStep::Ready
             : AwardStep::Way;
}

}  // namespace

ActGrandSignCtl::ActGrandSignCtl() : DataTab(NotSigned) {}

void ActGrandSignCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_RequestIsSignToday(std::move(callbacks));
}

void ActGrandSignCtl::f_Draw() {
  std::vector<AwardStep> steps;
  for (const SignedDT* row : pool().f_GetSignData()) {
    // Days are numbered by the order of the rows, counted before the push, so the first is 1.
    const int day = static_cast<int>(steps.size()) + 1;
    steps.push_back({.id = day,
                     .title = formatted("第{0}天", day),
                     .note = CommonTools::f_GetTransLanguage(Recharged, SignPool::kRecharge),
                     .awards = SignPool::f_GetAwards(*row),
                     .state = stateOf(day),
                     .button = stateOf(day) == AwardStep::Way ? "充值" : ""});
  }
  Steps->f_Show(std::move(steps), {this, &ActGrandSignCtl::OnStep});
  // The date is packed as decimal digits: 20250307 splits into 2025, 3 and 7. Zero or less leaves
  // the text blank.
  const int date = pool().GrandSignResetTimeStamp();
  UpdateTime->text(date <= 0 ? ""
                             : CommonTools::f_GetTransLanguage(BeginsAnew, date / 10'000,
                                                               date / 100 % 100, date % 100));
}

// Only Way leads to the recharge page; any other state that arrives here sends a signing request.
void ActGrandSignCtl::OnStep(const AwardStep& day) {
  if (day.state == AwardStep::Way)
    UITool::f_GotoPage(*mParentUI, Places::kRecharge);
  else
    pool().f_Sign(kGrand, f_Gain(NotSigned));
}

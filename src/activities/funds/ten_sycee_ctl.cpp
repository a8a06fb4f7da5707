/*
 * Turns the pool's award rows into steps and sends a click back to the pool as an award id.
 * Loading goes through f_Ask and drawing through f_Draw, which reads the pool's flags and day anew
 * on each call.
 */
#include "activities/funds/ten_sycee_ctl.h"

#include "activities/funds/ten_sycee_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "shop/vip/vip_bar.h"
#include "tables/util/common_tools.h"

namespace {

// Texts of the translation table.
enum Text { NoInfo = 1375, NotTaken, Days, VipLevel = 1608 };

TenSyceePool& pool() {
  return *pools().m_TenSyceePool;
}

}  // namespace

TenSyceeCtl::TenSyceeCtl() : DataTab(NoInfo) {}

void TenSyceeCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_RequestSyceeInfo(std::move(callbacks));
}

void TenSyceeCtl::f_Draw() {
  // Progress stops at the award's own day: on day 9 the award for day 7 reads 7/7 and counts as
  // reached, while that for day 12 reads 9/12 and does not.
  const int today = pool().f_GetDay();
  std::vector<AwardStep> steps;
  for (const SyceeAwardDT* award : TenSyceePool::f_GetAwards())
    steps.push_back(
        {.id = award->iId,
         .title = formatted("第{0}天", award->iCondition),
         .note = CommonTools::f_GetTransLanguage(Days) +
                 formatted("{0}/{1}", std::min(today, award->iCondition), award->iCondition),
         .awards = readAwards(award->szAward),
         .state = AwardStep::f_GetState(pool().f_IsTaken(*award), award->iCondition <= today)});
  Steps->f_Show(std::move(steps), {this, &TenSyceeCtl::OnGetClick});
  LabelVip->text(CommonTools::f_GetTransLanguage(VipLevel, pools().m_UserData->m_iVipLv()));
  f_ShowVipExp(*Exp);
}

void TenSyceeCtl::OnGetClick(const AwardStep& award) {
  pool().f_GetSyceeAward(award.id, f_Gain(NotTaken));
}

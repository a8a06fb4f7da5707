/*
 * Lists the awards for the total paid as steps, each with its progress. f_Ask has the pool learn
 * which are taken, f_Draw builds the steps from the table and both pools, and f_OnStep acts on a
 * tap according to the state that f_Draw gave the step.
 */
#include "shop/pay/first_recharge_ctl.h"

#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "shop/pay/first_recharge_pool.h"
#include "shop/pay/recharge_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

enum Text {
  PaidAlready = 1380,
  LoadingFailed = 1381,
  TakingFailed = 1382,
  Condition = 1383,
};

}  // namespace

FirstRechargeCtl::FirstRechargeCtl() : DataTab(LoadingFailed) {}

void FirstRechargeCtl::f_Ask(SocketCallbackDT callbacks) {
  pools().m_FirstRechargePool->f_QueryInfo(std::move(callbacks));
}

// Rebuilds all steps each time, so their states follow the pools. With 60 paid, an untaken award
// at 100 shows "60/100", is on the way and gets the button that leads to the recharge page.
void FirstRechargeCtl::f_Draw() {
  const int paid = pools().m_RechargePool->f_GetAllRechageMoney();
  TotalNum->text(formatted("{0}{1}元", CommonTools::f_GetTransLanguage(PaidAlready), paid));
  const FirstRechargePool& pool = *pools().m_FirstRechargePool;
  std::vector<AwardStep> steps;
  for (const FirstRechargeDT* award : tables().m_FirstRechargeSC.f_GetAll())
    steps.push_back({.id = award->iId,
                     .title = CommonTools::f_GetTransLanguage(Condition, award->iCondition),
                     .note = formatted("{0}/{1}", paid, award->iCondition),
                     .awards = readAwards(award->szAward),
                     .state = pool.isTaken(*award)   ? AwardStep::Taken
                              : pool.isReady(*award) ? AwardStep::Ready
                                                     : AwardStep::Way,
                     .button = pool.isTaken(*award) || pool.isReady(*award) ? "" : "去充值"});
  Steps->f_Show(std::move(steps), {this, &FirstRechargeCtl::f_OnStep});
}

// The step's id is the iId of its table row, which is what the pool sends to the server.
void FirstRechargeCtl::f_OnStep(const AwardStep& step) {
  if (step.state == AwardStep::Way)
    UITool::f_GotoPage(*mParentUI, Places::kRecharge);
  else
    pools().m_FirstRechargePool->f_GetAward(step.id, f_Gain(TakingFailed));
}

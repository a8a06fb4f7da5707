/*
 * Shows the daily gift of the player's VIP level and, as a preview, that of the next. Drawing
 * turns table rows into steps, and the state of a step decides what its button does: claim the
 * gift or go to the recharge page.
 */
#include "shop/vip/vip_gift_ctl.h"

#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "shop/vip/vip_bar.h"
#include "shop/vip/vip_gift_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/vip_gift.h"
#include "ui/navigation.h"

namespace {

constexpr int kLoadingFailed = 1378, kTakingFailed = 1379;

}  // namespace

VipGiftCtl::VipGiftCtl() : DataTab(kLoadingFailed) {}

void VipGiftCtl::f_Ask(SocketCallbackDT callbacks) {
  pools().m_VipGiftPool->f_RequestInfo(std::move(callbacks));
}

void VipGiftCtl::f_Draw() {
  const int own = pools().m_UserData->m_iVipLv();
  Level->text(std::to_string(own));
  f_ShowVipExp(*Exp);

  std::vector<AwardStep> steps;
  for (const VipGiftDT* gift : tables().m_VipGiftSC.f_GetAll()) {
    // The row id is the VIP level: at level 3 rows 3 and 4 remain, at the last level its own
    // alone.
    if (gift->iId != own && gift->iId != own + 1) continue;
    AwardStep& step = steps.emplace_back(AwardStep{
        .id = gift->iId,
        .title = formatted("VIP{0}每日礼包", gift->iId),
        .awards = readAwards(gift->szAward),
        .state = pools().m_VipGiftPool->mIsGetToday() ? AwardStep::Taken : AwardStep::Ready});
    if (gift->iId == own) continue;
    // Replaces the state set above, which holds for the player's own level only.
    step.state = AwardStep::Way;
    step.button = "去充值";
  }
  Steps->f_Show(std::move(steps), {this, &VipGiftCtl::f_OnStep});
}

void VipGiftCtl::f_OnStep(const AwardStep& step) {
  if (step.state == AwardStep::Way)
    UITool::f_GotoPage(*mParentUI, Places::kRecharge);
  else
    pools().m_VipGiftPool->f_GetAward(step.id, f_Gain(kTakingFailed));
}

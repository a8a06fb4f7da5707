#include "shop/vip/vip_gift_ctl.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "shop/vip/vip_gift_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/vip_gift.h"
#include "ui/navigation.h"
#include "ui/windows/params.h"

namespace {

constexpr int kLoadingFailed = 1378, kTakingFailed = 1379;

}  // namespace

void VipGiftCtl::f_Open() {
  SubPanelBase::f_Open();
  f_Show();
  Steps->f_ToStart();
  pools().m_VipGiftPool->f_RequestInfo(
      mParentUI->f_Wait({this, &VipGiftCtl::f_Show}, kLoadingFailed));
}

void VipGiftCtl::f_Show() {
  const UserDataUnit& user = *pools().m_UserData;
  const int own = user.m_iVipLv(), needed = std::max(f_GetVipNeedExp(own), 1);
  Level->text(std::to_string(own));
  Exp->value(static_cast<float>(user.f_GetProperty(eUserAttr_Vip)) / static_cast<float>(needed));

  std::vector<AwardStep> steps;
  for (const VipGiftDT* gift : tables().m_VipGiftSC.f_GetAll()) {
    if (gift->iId != own && gift->iId != own + 1) continue;
    AwardStep& step = steps.emplace_back(AwardStep{
        .id = gift->iId,
        .title = formatted("VIP{0}每日礼包", gift->iId),
        .awards = readAwards(gift->szAward),
        .state = pools().m_VipGiftPool->mIsGetToday() ? AwardStep::Taken : AwardStep::Ready});
    if (gift->iId == own) continue;
    step.state = AwardStep::Way;
    step.button = "去充值";
  }
  Steps->f_Show(std::move(steps), {this, &VipGiftCtl::f_OnStep});
}

void VipGiftCtl::f_OnStep(const AwardStep& step) {
  if (step.state == AwardStep::Way) {
    UITool::f_GotoPage(*mParentUI, Places::kRecharge);
    return;
  }
  const auto taken = [this, awards = step.awards] {
    f_Show();
    ccUIManage::f_Open(GainAwardShowParam{awards});
  };
  pools().m_VipGiftPool->f_GetAward(step.id, mParentUI->f_Wait({this, taken}, kTakingFailed));
}

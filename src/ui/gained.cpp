#include "ui/gained.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/windows/params.h"

namespace {

ccCallback thenShow(UIFramwork& page, const ccCallback& onSuccess) {
  pools().m_AwardPool->m_GetLoginAward.clear();
  return {&page, [onSuccess](const Arg& result) {
            onSuccess(result);
            const AwardList& gained = pools().m_AwardPool->m_GetLoginAward;
            if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
          }};
}

}  // namespace

SocketCallbackDT UITool::f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess,
                                         ccCallback onFail) {
  return page.f_Wait(thenShow(page, onSuccess), std::move(onFail));
}

SocketCallbackDT UITool::f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess,
                                         int failText) {
  return page.f_Wait(thenShow(page, onSuccess), failText);
}

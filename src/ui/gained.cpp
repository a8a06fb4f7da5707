/*
 * Wraps a page's success callback so that the awards collected during the request open in a window
 * after it. Both forms of f_WaitForAwards share thenShow and differ in how a failure is reported.
 */
#include "ui/gained.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/windows/params.h"

namespace {

ccCallback thenShow(UIFramwork& page, const ccCallback& onSuccess, AwardList first) {
  // Emptied while the callbacks are being built, so that awards from before this request are not
  // shown with its answer.
  pools().m_AwardPool->m_GetLoginAward.clear();
  return {&page, [onSuccess, first = std::move(first)](const Arg& result) {
            onSuccess(result);
            // A copy, since the captured list is const inside the lambda.
            AwardList gained = first;
            std::ranges::copy(pools().m_AwardPool->m_GetLoginAward, std::back_inserter(gained));
            if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
          }};
}

}  // namespace

SocketCallbackDT UITool::f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess,
                                         ccCallback onFail, AwardList first) {
  return page.f_Wait(thenShow(page, onSuccess, std::move(first)), std::move(onFail));
}

SocketCallbackDT UITool::f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess,
                                         int failText, AwardList first) {
  return page.f_Wait(thenShow(page, onSuccess, std::move(first)), failText);
}

void UITool::f_ShowLost() {
  const AwardList lost = pools().m_AwardPool->f_TakeLost();
  if (!lost.empty()) ccUIManage::f_Open(GainAwardShowParam{lost});
}

// For requests that bring something: what has come is shown with the answer.
#pragma once

#include "playerdata/award.h"
#include "ui/ui_framwork.h"

namespace UITool {

// UIFramwork::f_Wait of that page, with everything that the player gains meanwhile at its end. What
// comes without a message that tells so can be named; it is shown first.
//   pool().f_GetAward(id, UITool::f_WaitForAwards(*this, {}, AwardFailed));
SocketCallbackDT f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess, ccCallback onFail,
                                 AwardList first = {});
SocketCallbackDT f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess, int failText,
                                 AwardList first = {});

// What requests of pages have brought whose answers were lost: when the line is back.
void f_ShowLost();

}  // namespace UITool

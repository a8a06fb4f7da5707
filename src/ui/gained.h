// For requests that bring something: what came is shown when they have succeeded.
#pragma once

#include "ui/ui_framwork.h"

namespace UITool {

// UIFramwork::f_Wait of that page, with everything that the player gains meanwhile at its end.
//   pool().f_GetAward(id, UITool::f_WaitForAwards(*this, {}, AwardFailed));
SocketCallbackDT f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess, ccCallback onFail);
SocketCallbackDT f_WaitForAwards(UIFramwork& page, const ccCallback& onSuccess,
                                 int failText = kNone);

}  // namespace UITool

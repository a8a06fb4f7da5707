// For the numbers that a full page goes by.
#pragma once

#include "ui/ui_framwork.h"

namespace UITool {

// UIFramwork::f_Wait of that page. Without the answer it could only offer what is not true: it is
// left again, and the player can try once more.
//   pool().f_CardBattleInit(UITool::f_WaitOrGoBack(*this));
SocketCallbackDT f_WaitOrGoBack(UIFramwork& page, int failText = kNone);

}  // namespace UITool

// What is said of a grab, wherever it is told.
#pragma once

#include "net/messages/battle.h"
#include "playerdata/award.h"

// "抢夺成功，获得虎符·残片一"; without a fragment it is the other text.
std::string f_GetGrabHint(int fragmentId, std::string none);
// What it has brought beside that.
ResourceCommonDT f_GetGrabAward(const SC_GrabTreasureNode& award);

// From when on things are of use that belong to something still closed.
#pragma once

#include <string>

#include "playerdata/award.h"

namespace UITool {

// "12级起可用"; empty when the player can use it already.
std::string f_GetFirstUse(const ResourceCommonDT& thing);

}  // namespace UITool

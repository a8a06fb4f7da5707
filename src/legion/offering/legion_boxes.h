// The four chests that open as the members of a legion offer.
#pragma once

#include <array>
#include <string>

#include "playerdata/award.h"

struct LegionBox {
  int iNeedNum = 0;  // progress that opens it
  std::string szName{};
  ResourceCommonDT award{};
};

struct LegionBoxes {
  std::array<LegionBox, 4> all{};
  int iMax = 0;  // progress of a day at most
};

// Those of a legion of this level; empty for one that the table does not know.
LegionBoxes f_GetLegionBoxes(int legionLv);
// One of the player's legion that he can open.
bool f_IsLegionBoxWaiting();

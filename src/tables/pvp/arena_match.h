// A band of arena places.
#pragma once

#include "tables/base/table.h"

struct ArenaMatchDT : NBaseSCDT {
  int iMin = 0, iMax = 0;  // first and last place
  int iJump = 0;
  int iBreakSycee = 0;  // ingots per place when the best rank moves past it

  FIELDS(iMin, iMax, iJump, iBreakSycee)
};

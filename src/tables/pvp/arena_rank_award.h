// The daily award for a band of arena places.
#pragma once

#include "tables/base/table.h"

struct ArenaRankAwardDT : NBaseSCDT {
  int iMin = 0, iMax = 0;  // first and last place
  RowText szAward;         // "type;id;count#type;id;count"

  FIELDS(iMin, iMax, szAward)
};
using ArenaRankAwardSC = TableOf<ArenaRankAwardDT>;

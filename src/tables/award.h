// What an award or a box may hold.
#pragma once

#include "tables/base/table.h"

struct AwardDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iType = 0;
  RowText szWeight;
  RowText szAward;  // lists "type;id;count#type;id;count", the lists separated by "A"

  FIELDS(iType, szWeight, szAward)
};
using AwardSC = TableOf<AwardDT>;

// A strengthen level of treasures; iId is the quality x 1000 + the level + 1.
#pragma once

#include "tables/base/table.h"

struct TreasureUpConsumeDT : NBaseSCDT {
  int iImportant = 0, iLV = 0;
  int iIntensifyExp = 0;  // experience that leads there

  FIELDS(iImportant, iLV, iIntensifyExp)
};

// A refine level of equipment; iId is the quality x 1000 + the level + 1.
#pragma once

#include "tables/base/table.h"

struct EquipConsumeDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iLV = 0;
  int iRefineExp = 0;  // experience that leads to the next level

  FIELDS(iLV, iRefineExp)
};

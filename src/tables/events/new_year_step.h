// A box on the festival's step board.
#pragma once

#include "tables/base/table.h"

struct NewYearStepDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iNeedScore = 0;
  int iAwardId = 0;

  FIELDS(iNeedScore, iAwardId)
};

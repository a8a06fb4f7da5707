// A buff that the tower offers after a chapter.
#pragma once

#include "tables/base/table.h"

struct RunningManBuffDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iAttrId = 0;
  int iWeight = 0;
  // Gain in ten-thousandths when offered in that position.
  int iValue1 = 0, iValue2 = 0, iValue3 = 0;

  FIELDS(iAttrId, iWeight, iValue1, iValue2, iValue3)
};

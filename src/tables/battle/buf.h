// A buff.
#pragma once

#include "tables/base/table.h"

// Holds one buff row, filled column by column in FIELDS order after iId and then fetched by id,
// since hasList rules out f_GetAll.
struct BufDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText strReadme;
  int iType = 0, iPara = 0, iParaY = 0, iParaZ = 0, iSort = 0;
  int iPlusState = 0, iReduceState = 0, iPoisoningAndFire = 0, iNotClear = 0;

  FIELDS(strReadme, iType, iPara, iParaY, iParaZ, iSort, iPlusState, iReduceState,
         iPoisoningAndFire, iNotClear)
};

// A treasure fragment; one of each fragment makes the treasure.
#pragma once

#include "tables/base/table.h"

struct TreasureFragmentsDT : NBaseSCDT {
  RowText szName;
  int iIcon = 0;
  int iImportant = 0;  // quality
  RowText szDescribe;
  int iPileNum = 0, iType = 0, iIsUse = 0;
  int iPath1 = 0, iPath2 = 0, iPath3 = 0, iPath4 = 0;
  int iTreasureId = 0;  // the treasure it belongs to

  FIELDS(szName, iIcon, iImportant, szDescribe, iPileNum, iType, iIsUse, iPath1, iPath2, iPath3,
         iPath4, iTreasureId)
};

// A difficulty of a daily stage.
#pragma once

#include "tables/base/table.h"

struct DailyPveGateDT : NBaseSCDT {
  int iType = 0;  // the stage, a DailyPveInfo row
  RowText szLevelName1, szLevelIcon1;
  int iLevelLimit1 = 0;  // player level
  RowText szZhanLi1;     // recommended power
  RowText szAward;       // "type;id;count"
  int iMoster11 = 0, iMoster12 = 0, iMoster13 = 0, iMoster14 = 0, iMoster15 = 0, iMoster16 = 0;

  FIELDS(iType, szLevelName1, szLevelIcon1, iLevelLimit1, szZhanLi1, szAward, iMoster11, iMoster12,
         iMoster13, iMoster14, iMoster15, iMoster16)
};

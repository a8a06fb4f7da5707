// A chapter of three tower stages.
#pragma once

#include "tables/base/table.h"

struct RunningManChapterDT : NBaseSCDT {
  RowText szName;
  RowText szTollgateIds;                // "1;2;3"
  RowText szShowMonsters;               // the model of each stage, "11;12;13"
  int iBox3 = 0, iBox6 = 0, iBox9 = 0;  // award for at least that many stars

  FIELDS(szName, szTollgateIds, szShowMonsters, iBox3, iBox6, iBox9)
};

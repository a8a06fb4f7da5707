// An award for the ingots spent during a festival.
#pragma once

#include "tables/base/table.h"

struct NewYearSyceeConsumeDT : NBaseSCDT {
  int iCondition = 0;                // ingots
  RowText szAward;                   // "type;id;count#type;id;count"
  int iTimeBegin = 0, iTimeEnd = 0;  // yyyymmdd; the second day is not included

  FIELDS(iCondition, szAward, iTimeBegin, iTimeEnd)
};

// An award for minutes online; seven for each weekday.
#pragma once

#include "tables/base/table.h"

struct OnlineAwardDT : NBaseSCDT {
  int iWeek = 0;    // 0 and 7 are both Sunday
  int iTime = 0;    // minutes
  RowText szAward;  // "type;id;count"

  FIELDS(iWeek, iTime, szAward)
};

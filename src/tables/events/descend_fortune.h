// A spin of the sky-fortune wheel; the rows are the spins of a day in their order.
#pragma once

#include "tables/base/table.h"

struct DescendFortuneDT : NBaseSCDT {
  int iVip = 0;     // lowest VIP level that may take it
  int iParam = 0;   // stake in ingots
  RowText szTimes;  // the eight multipliers in hundredths, "50;80;100;..."
  RowText szWeight;

  FIELDS(iVip, iParam, szTimes, szWeight)
};

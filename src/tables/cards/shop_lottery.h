// A kind of recruiting: 1 ordinary, 2 for generals.
#pragma once

#include "tables/base/table.h"

struct ShopLotteryDT : NBaseSCDT {
  int iFreeCD = 0;  // minutes between free draws
  // One draw in tickets and in ingots, "type;id;count"; "0" = not for ingots.
  RowText szOnceCost1, szOnceCost2;
  RowText szTenCost1, szTenCost2;  // ten draws
  int iPoolId = 0, iExtraPoolId = 0;

  FIELDS(iFreeCD, szOnceCost1, szOnceCost2, szTenCost1, szTenCost2, iPoolId, iExtraPoolId)
};

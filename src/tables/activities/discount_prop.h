// An offer of the limited-time discount.
#pragma once

#include "tables/base/table.h"

struct DiscountPropDT : NBaseSCDT {
  RowText szBeginTime, szEndTime;            // yyyymmdd; the second day is not included
  int iRankDownLimit = 0, iRankUpLimit = 0;  // player levels, both included
  int iRefreshTime = 0, iWeight = 0;
  int iSellId = 0, iRescId = 0, iCount = 0;  // resource type, id and count
  int iResType = 0;
  int iResID = 0;        // currency of the price
  int iPrimeNum = 0;     // price before the discount
  int iDiscountPer = 0;  // in tenths: 75 shows as 7.5
  int iDiscountPrice = 0;
  int iPrivProc = 0;

  FIELDS(szBeginTime, szEndTime, iRankDownLimit, iRankUpLimit, iRefreshTime, iWeight, iSellId,
         iRescId, iCount, iResType, iResID, iPrimeNum, iDiscountPer, iDiscountPrice, iPrivProc)
};

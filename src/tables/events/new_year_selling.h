// A good of the festival sale.
#pragma once

#include "tables/base/table.h"

struct NewYearSellingDT : NBaseSCDT {
  int iRankDownLimit = 0;                    // player level from which it is offered
  int iSellId = 0, iRescId = 0, iCount = 0;  // resource id, type (in this order) and count
  int iDiscountPer = 0;                      // 0 = no badge
  int iDiscountPrice = 0;                    // in ingots
  int iBuyCount = 0;
  int iBuyTime = 0;                 // how often it may be bought
  int iStarTime = 0, iEndTime = 0;  // yyyymmdd; the second day is not included
  int iSign = 0;

  FIELDS(iRankDownLimit, iSellId, iRescId, iCount, iDiscountPer, iDiscountPrice, iBuyCount,
         iBuyTime, iStarTime, iEndTime, iSign)
};

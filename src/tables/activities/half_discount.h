// The half-price offer of day iId of the seven-day event.
#pragma once

#include "tables/base/table.h"

struct HalfDiscountDT : NBaseSCDT {
  RowText szDesc;
  int iResType = 0, iResId = 0, iResNum = 0;  // resource type, id and count
  int iBuyNum = 0;                            // how often it may be bought
  int iCostNum = 0;                           // full price in ingots
  int iDiscount = 0;                          // in tenths: 5 = half the price

  FIELDS(szDesc, iResType, iResId, iResNum, iBuyNum, iCostNum, iDiscount)
};

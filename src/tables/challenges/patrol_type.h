// A kind of patrol and how long it lasts.
#pragma once

#include "tables/base/table.h"

struct PatrolTypeDT : NBaseSCDT {
  int iType = 0;  // 1 low, 2 middle, 3 high
  RowText szDes;
  int iNeedVip = 0;
  int iEventCD = 0;                        // minutes between events
  int iTime = 0;                           // hours
  int iCoinId = 0, iCoinNum = 0;           // price
  int iMinFragment = 0, iMaxFragment = 0;  // fragments of the hero that it brings

  FIELDS(iType, szDes, iNeedVip, iEventCD, iTime, iCoinId, iCoinNum, iMinFragment, iMaxFragment)
};

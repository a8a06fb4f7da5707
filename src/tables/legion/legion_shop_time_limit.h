// A time-limited good of the legion shop.
#pragma once

#include "tables/base/table.h"

struct LegionShopTimeLimitDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iTroopsLevel = 0;  // legion level
  int iShowPos = 0;
  int iSailResTypeID = 0, iSailResID = 0, iSailResCount = 0;  // what is sold
  int iDiscountIntensity = 0;                                 // in tenths: 85 shows as 8.5
  int iRefreshType = 0, iRefreshTime = 0;
  int iCanBuyTimes = 0;                    // for one member
  int iBuyResTypeID = 0, iBuyResID = 0;    // currency
  int iBuyResCount = 0, iBuyDiscount = 0;  // price before the discount, and price
  int iBuyTimesOfTroops = 0;               // for the whole legion

  FIELDS(iTroopsLevel, iShowPos, iSailResTypeID, iSailResID, iSailResCount, iDiscountIntensity,
         iRefreshType, iRefreshTime, iCanBuyTimes, iBuyResTypeID, iBuyResID, iBuyResCount,
         iBuyDiscount, iBuyTimesOfTroops)
};

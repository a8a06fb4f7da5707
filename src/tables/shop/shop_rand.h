// A store whose goods are drawn anew.
#pragma once

#include "tables/base/table.h"

struct ShopRandDT : NBaseSCDT {
  int iType = 0;  // which store
  int iIsSystemClock = 0;
  RowText szSystemClock;
  int iFreeTimes = 0, iFreeCD = 0;  // most free refreshes, and the seconds until one comes back
  int iItem = 0, iItemNum = 0;      // goods that pay for a refresh
  int iCoin = 0, iCoinNum = 0;      // player attribute that pays when they run short
  int iSite = 0, iMinLv = 0, iMaxLv = 0, iSetId = 0;

  FIELDS(iType, iIsSystemClock, szSystemClock, iFreeTimes, iFreeCD, iItem, iItemNum, iCoin,
         iCoinNum, iSite, iMinLv, iMaxLv, iSetId)
};

// A gift pack for players of VIP level iId - 1 and above.
#pragma once

#include "tables/base/table.h"

struct ShopGiftDT : NBaseSCDT {
  int iType = 0, iTempId = 0, iNum = 0;  // resource type, id and count
  int iShowSite = 0;
  int iTimes = 0;  // how often it may be bought
  int iVipLimit = 0;
  int iOldNum = 0, iNewNum = 0;  // former price and price in ingots

  FIELDS(iType, iTempId, iNum, iShowSite, iTimes, iVipLimit, iOldNum, iNewNum)
};

// A good of the item shop.
#pragma once

#include "tables/base/table.h"

struct ShopResourceDT : NBaseSCDT {
  int iType = 0, iTempId = 0;  // resource type and id
  RowText szName;
  int iNum = 0;     // in one unit
  int iShowLv = 0;  // player level from which it is listed
  int iShowSite = 0, iRefrsh = 0, iRefrshTime = 0;
  RowText szDIscount;  // in tenths by purchases made today, "0;80;75"; 0 = none
  // Price in ingots by purchases made today; the last one holds for all later ones.
  RowText szNewNum;
  RowText szVipLimitTimes;  // purchases a day by VIP level; 0 = as many as one likes

  FIELDS(iType, iTempId, szName, iNum, iShowLv, iShowSite, iRefrsh, iRefrshTime, szDIscount,
         szNewNum, szVipLimitTimes)
};

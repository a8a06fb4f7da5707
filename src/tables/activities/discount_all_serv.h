// An award for what the whole server bought.
#pragma once

#include "tables/base/table.h"

struct DiscountAllServDT : NBaseSCDT {
  int iType = 0, iResID = 0, iCount = 0;  // resource type, id and count
  int iAllowGetNum = 0;                   // how often one player may take it
  int iGetLimit = 0;                      // purchases that open it
  RowText szDescript;

  FIELDS(iType, iResID, iCount, iAllowGetNum, iGetLimit, szDescript)
};

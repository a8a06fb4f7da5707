// An award of the open-server fund.
#pragma once

#include "tables/base/table.h"

struct OpenServFundDT : NBaseSCDT {
  int iActType = 0;  // 1 for those who bought it, 2 for everyone
  RowText szActName, szActContext;
  int iCondiction = 0;  // player level, or number of buyers, that opens it
  int iGiftTabID = 0, iGiftID = 0, iGiftCount = 0;  // resource type, id and count

  FIELDS(iActType, szActName, szActContext, iCondiction, iGiftTabID, iGiftID, iGiftCount)
};

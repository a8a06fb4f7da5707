// A day's gift of the god of wealth.
#pragma once

#include "tables/base/table.h"

struct MammonSendGiftDT : NBaseSCDT {
  RowText szAwardId;      // "type;id;count#type;id;count"
  int iActivityType = 0;  // the festival
  int iStarTime = 0;      // yyyymmdd

  FIELDS(szAwardId, iActivityType, iStarTime)
};

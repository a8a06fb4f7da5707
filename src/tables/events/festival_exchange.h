// A festival exchange of goods.
#pragma once

#include "tables/base/table.h"

struct FestivalExchangeDT : NBaseSCDT {
  int ikey = 0;
  RowText szResNeed;   // up to three goods, "type;id;count#type;id;count"
  RowText szResAward;  // "type;id;count"
  int iCount = 0;      // how often
  int iRefresh = 0;
  int iBeginTime = 0, iEndTime = 0;  // yyyymmdd; the second day is not included

  FIELDS(ikey, szResNeed, szResAward, iCount, iRefresh, iBeginTime, iEndTime)
};

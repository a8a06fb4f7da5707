// A good that red packets buy.
#pragma once

#include "tables/base/table.h"

struct RedPacketExchangeDT : NBaseSCDT {
  int iExchangeTimes = 0;  // how often
  RowText szConsumeRes;    // the price, "type;id;count#type;id;count"
  int iDstResType = 0, iDstResId = 0, iDstResCount = 0;
  int iTimeBegin = 0, iTimeEnd = 0;  // yyyymmdd; the second day is not included

  FIELDS(iExchangeTimes, szConsumeRes, iDstResType, iDstResId, iDstResCount, iTimeBegin, iTimeEnd)
};

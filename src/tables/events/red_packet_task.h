// A festival task that brings red packets; type 12 is the recruit gift.
#pragma once

#include "tables/base/table.h"

struct RedPacketTaskDT : NBaseSCDT {
  RowText szDesc;  // with "【x】" for iConditonParam
  int iTaskType = 0, iConditonParam = 0;
  RowText szAward1, szAward2, szAward3;  // "type;id;count"; without ";" = none
  RowText szUIName;                      // page of the go-to button; empty = none
  int iUIParam = 0;                      // and its argument
  int iTimeBegin = 0, iTimeEnd = 0;      // yyyymmdd; the second day is not included

  FIELDS(szDesc, iTaskType, iConditonParam, szAward1, szAward2, szAward3, szUIName, iUIParam,
         iTimeBegin, iTimeEnd)
};

// A gift for logging in.
#pragma once

#include "tables/base/table.h"

struct ActLoginGiftDT : NBaseSCDT {
  int itype = 0;  // 1 for all, 2 on a new server
  int iday = 0;   // the day on a new server; for all others iId counts
  RowText szName;
  RowText szStartTime, szEndTime;  // "2018;1;31;0;0;0", on the server's clock
  int iType1 = 0, iID1 = 0, iCount1 = 0, iType2 = 0, iID2 = 0, iCount2 = 0, iType3 = 0, iID3 = 0,
      iCount3 = 0, iType4 = 0, iID4 = 0, iCount4 = 0;

  FIELDS(itype, iday, szName, szStartTime, szEndTime, iType1, iID1, iCount1, iType2, iID2, iCount2,
         iType3, iID3, iCount3, iType4, iID4, iCount4)
};

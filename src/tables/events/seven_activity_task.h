// A task of the seven-day event, ordered by day.
#pragma once

#include "tables/base/table.h"

struct SevenActivityTaskDT : NBaseSCDT {
  int iDayNum = 0;
  RowText szDesc;
  int iPage = 0;  // tab of the day, 1 to 3
  RowText szPageName;
  int itype = 0;
  RowText szDonditionDesc;
  int iCondition1 = 0, iCondition2 = 0;
  // Id 0 = none.
  int iAwardType1 = 0, iAwardId1 = 0, iAwardNum1 = 0, iAwardType2 = 0, iAwardId2 = 0,
      iAwardNum2 = 0, iAwardType3 = 0, iAwardId3 = 0, iAwardNum3 = 0;
  RowText szUIName;  // page of the go-to button
  int iParam = 0;    // and its argument

  FIELDS(iDayNum, szDesc, iPage, szPageName, itype, szDonditionDesc, iCondition1, iCondition2,
         iAwardType1, iAwardId1, iAwardNum1, iAwardType2, iAwardId2, iAwardNum2, iAwardType3,
         iAwardId3, iAwardNum3, szUIName, iParam)
};

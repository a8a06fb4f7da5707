// A day of a sign-in sequence; the first row of a kind is day 1.
#pragma once

#include "tables/base/table.h"

struct SignedDT : NBaseSCDT {
  int iType = 0;  // the sequence
  int iDayCount = 0;
  int iAwardType = 0, iAwardID = 0, iAwardNum = 0;
  int iVipRange = 0;  // VIP level from which the award is doubled; 0 = never
  // Awards for those who recharged.
  int iGrandAwardType1 = 0, iGrandAwardID1 = 0, iGrandAwardNum1 = 0;
  int iGrandAwardType2 = 0, iGrandAwardID2 = 0, iGrandAwardNum2 = 0;
  int iGrandAwardType3 = 0, iGrandAwardID3 = 0, iGrandAwardNum3 = 0;
  int iGrandAwardType4 = 0, iGrandAwardID4 = 0, iGrandAwardNum4 = 0;  // type 0 = none

  FIELDS(iType, iDayCount, iAwardType, iAwardID, iAwardNum, iVipRange, iGrandAwardType1,
         iGrandAwardID1, iGrandAwardNum1, iGrandAwardType2, iGrandAwardID2, iGrandAwardNum2,
         iGrandAwardType3, iGrandAwardID3, iGrandAwardNum3, iGrandAwardType4, iGrandAwardID4,
         iGrandAwardNum4)
};

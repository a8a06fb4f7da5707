// A day of the festival sign-in; the days follow the order of the rows.
#pragma once

#include "tables/base/table.h"

struct NewYearSignDT : NBaseSCDT {
  int iRechargeNum = 0;  // yuan
  int iGrandAwardType1 = 0, iGrandAwardID1 = 0, iGrandAwardNum1 = 0;
  int iGrandAwardType2 = 0, iGrandAwardID2 = 0, iGrandAwardNum2 = 0;
  int iGrandAwardType3 = 0, iGrandAwardID3 = 0, iGrandAwardNum3 = 0;
  int iGrandAwardType4 = 0, iGrandAwardID4 = 0, iGrandAwardNum4 = 0;  // type 0 = none

  FIELDS(iRechargeNum, iGrandAwardType1, iGrandAwardID1, iGrandAwardNum1, iGrandAwardType2,
         iGrandAwardID2, iGrandAwardNum2, iGrandAwardType3, iGrandAwardID3, iGrandAwardNum3,
         iGrandAwardType4, iGrandAwardID4, iGrandAwardNum4)
};

// A way to recharge; 1 and 2 are the month cards.
#pragma once

#include "tables/base/table.h"

struct PccaccyDT : NBaseSCDT {
  int iPccaccyNum = 0;  // price in yuan
  RowText szPccaccyDesc;
  int iFirstPccaccyNum = 0, iPresentPccaccyNum = 0;  // bonus of the first and of later purchases

  bool isMonthCard() const { return iId <= 2; }

  FIELDS(iPccaccyNum, szPccaccyDesc, iFirstPccaccyNum, iPresentPccaccyNum)
};

// A prize of the turntable; the ten rows are its slots in order.
#pragma once

#include "tables/base/table.h"

struct TurntableLotteryDT : NBaseSCDT {
  int iAwardType = 0, iAwardId = 0;
  int iAwardNum = 0;  // for a currency the percentage of the pot
  int iOpenTimes = 0, ibClear = 0, iWeight = 0, ibBoardcast = 0;

  FIELDS(iAwardType, iAwardId, iAwardNum, iOpenTimes, ibClear, iWeight, ibBoardcast)
};

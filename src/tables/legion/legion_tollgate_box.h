// The boxes of the legion dungeon's stage iId: up to six awards, each in a number of boxes.
#pragma once

#include "tables/base/table.h"

struct LegionTollgateBoxDT : NBaseSCDT {
  static constexpr bool hasList = false;
  // Type 0 = none; iGenCount boxes hold it.
  int iAwardType1 = 0, iAwardId1 = 0, iAwardNum1 = 0, iGenCount1 = 0;
  int iAwardType2 = 0, iAwardId2 = 0, iAwardNum2 = 0, iGenCount2 = 0;
  int iAwardType3 = 0, iAwardId3 = 0, iAwardNum3 = 0, iGenCount3 = 0;
  int iAwardType4 = 0, iAwardId4 = 0, iAwardNum4 = 0, iGenCount4 = 0;
  int iAwardType5 = 0, iAwardId5 = 0, iAwardNum5 = 0, iGenCount5 = 0;
  int iAwardType6 = 0, iAwardId6 = 0, iAwardNum6 = 0, iGenCount6 = 0;

  FIELDS(iAwardType1, iAwardId1, iAwardNum1, iGenCount1, iAwardType2, iAwardId2, iAwardNum2,
         iGenCount2, iAwardType3, iAwardId3, iAwardNum3, iGenCount3, iAwardType4, iAwardId4,
         iAwardNum4, iGenCount4, iAwardType5, iAwardId5, iAwardNum5, iGenCount5, iAwardType6,
         iAwardId6, iAwardNum6, iGenCount6)
};

// The iId-th purchase of a day at the lucky symbol.
#pragma once

#include "tables/base/table.h"

struct ActLuckySymbolDT : NBaseSCDT {
  int iBuyPrice = 0;                                        // in ingots; 0 = free
  int iRewardType1 = 0, iRewardId1 = 0, iRewardCount1 = 0;  // the box that comes with every tenth
  int iRewardType2 = 0, iRewardId2 = 0, iRewardCount2 = 0;

  FIELDS(iBuyPrice, iRewardType1, iRewardId1, iRewardCount1, iRewardType2, iRewardId2,
         iRewardCount2)
};

// What the wealth man gives at player level iId.
#pragma once

#include "tables/base/table.h"

struct WealthManDT : NBaseSCDT {
  int iOneRewardType = 0, iOneRewardId = 0, iOneRewardCount = 0;  // for one visit
  // From the full treasure bowl.
  int iTotalRewardType = 0, iTotalRewardId = 0, iTotalRewardCount = 0;

  FIELDS(iOneRewardType, iOneRewardId, iOneRewardCount, iTotalRewardType, iTotalRewardId,
         iTotalRewardCount)
};

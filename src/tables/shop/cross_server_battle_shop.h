// A good of the cross-server shop.
#pragma once

#include "tables/base/table.h"

struct CrossServerBattleShopDT : NBaseSCDT {
  int iShowLv = 0;  // player level from which it is listed
  int iResourceType = 0, iResourceId = 0, iResourceNum = 0;
  int iShowIdx = 0;
  int iBuyTimesLimit = 0;
  int iNeedScore = 0;  // price

  FIELDS(iShowLv, iResourceType, iResourceId, iResourceNum, iShowIdx, iBuyTimesLimit, iNeedScore)
};

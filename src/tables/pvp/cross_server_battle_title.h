// An official title of the cross-server battle.
#pragma once

#include "tables/base/table.h"

struct CrossServerBattleTitleDT : NBaseSCDT {
  RowText szName;
  int iStarNum = 0;  // stars that lead to the next title
  int iAwardScore = 0;

  FIELDS(szName, iStarNum, iAwardScore)
};

// A zone of the cross-server battle.
#pragma once

#include "tables/base/table.h"

struct CrossServerBattleZoneDT : NBaseSCDT {
  RowText szName;
  int iBeginPower = 0, iEndPower = 0;
  int iWinAward = 0, iLoseAward = 0;  // score for a fight won and lost
  int iWinSteakAward = 0;             // and for each win of a streak

  FIELDS(szName, iBeginPower, iEndPower, iWinAward, iLoseAward, iWinSteakAward)
};

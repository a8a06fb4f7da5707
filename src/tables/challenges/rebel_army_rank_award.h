// The awards for a band of places in the ranks of the rebel crusade.
#pragma once

#include "tables/base/table.h"

struct RebelArmyRankAwardDT : NBaseSCDT {
  int iRankDown = 0, iRankUp = 0;    // best and worst place
  int iDmgNum = 0, iExploitNum = 0;  // in the ranks of damage and of exploits

  FIELDS(iRankDown, iRankUp, iDmgNum, iExploitNum)
};

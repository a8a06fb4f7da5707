// A land to conquer and to patrol.
#pragma once

#include "tables/base/table.h"

struct PatrolLandDT : NBaseSCDT {
  RowText szName;
  int iUnlock = 0;  // the land to conquer before; below 1 = none
  RowText szDesc;
  int iModelId = 0;  // its guard
  RowText szModelDialog;
  RowText szPassAward;        // for conquering it
  RowText szPatrolAwardShow;  // what a patrol may bring
  int iMonster1 = 0, iMonster2 = 0, iMonster3 = 0, iMonster4 = 0, iMonster5 = 0, iMonster6 = 0;
  int iPower = 0;  // of the guard

  FIELDS(szName, iUnlock, szDesc, iModelId, szModelDialog, szPassAward, szPatrolAwardShow,
         iMonster1, iMonster2, iMonster3, iMonster4, iMonster5, iMonster6, iPower)
};

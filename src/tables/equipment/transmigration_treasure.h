// What spare treasures can be exchanged for; iId is the fragment gained.
#pragma once

#include "tables/base/table.h"

struct TransmigrationTreasureDT : NBaseSCDT {
  RowText szTreasureTempId;
  int iCost = 0;        // how many treasures it takes
  RowText szCost;       // ingots, "1;7;100"
  int iTreasureID = 0;  // the treasure shown

  FIELDS(szTreasureTempId, iCost, szCost, iTreasureID)
};

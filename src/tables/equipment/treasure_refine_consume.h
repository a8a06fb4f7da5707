// What a refine level of a treasure costs; iId is the treasure's id x 100 + the level.
#pragma once

#include "tables/base/table.h"

struct TreasureRefineConsumeDT : NBaseSCDT {
  int iTreasureid = 0, iLv = 0;
  int iRefinePillId = 0, iRefineNum = 0, iGoldNum = 0;
  int iTreasureNum = 0;  // further treasures of the kind

  FIELDS(iTreasureid, iLv, iRefinePillId, iRefineNum, iGoldNum, iTreasureNum)
};

// A stage of a dungeon chapter.
#pragma once

#include "tables/base/table.h"

struct DungeonTollgateDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szTollgateName, szTollgateDesc;
  RowText szModeDialog;  // what the stage's figure says
  int iModeId = 0;       // and its model
  RowText szMonsterId;
  int iEnergyCost = 0;
  int iCountLimit = 0;  // fights a day
  int iPond = 0;        // award that lists the possible drops
  int iBoxId = 0;       // award of the stage's box; below 1 = none
  int iFightValue = 0;  // recommended power
  int iSceneId = 0;
  int iFirstWinSycee = 0;  // ingots for the first win

  FIELDS(szTollgateName, szTollgateDesc, szModeDialog, iModeId, szMonsterId, iEnergyCost,
         iCountLimit, iPond, iBoxId, iFightValue, iSceneId, iFirstWinSycee)
};
using DungeonTollgateSC = TableOf<DungeonTollgateDT>;

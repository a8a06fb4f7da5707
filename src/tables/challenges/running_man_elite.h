// An elite stage of the tower; they open one after another.
#pragma once

#include "tables/base/table.h"

struct RunningManEliteDT : NBaseSCDT {
  RowText szName;
  int iAwardFirst = 0;  // for the first win
  RowText szAward;      // "type;id;count#type;id;count"
  int iShowMonster = 0;
  int iMonster1 = 0, iMonster2 = 0, iMonster3 = 0, iMonster4 = 0, iMonster5 = 0, iMonster6 = 0;
  int iSceneId = 0;

  FIELDS(szName, iAwardFirst, szAward, iShowMonster, iMonster1, iMonster2, iMonster3, iMonster4,
         iMonster5, iMonster6, iSceneId)
};

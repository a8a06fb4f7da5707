// A stage of the legion dungeon.
#pragma once

#include "tables/base/table.h"

struct LegionTollgateDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iBoxImage = 0;
  int iMonster1 = 0, iMonster2 = 0, iMonster3 = 0, iMonster4 = 0, iMonster5 = 0, iMonster6 = 0;
  int iScene = 0, iBuff = 0;
  int iContri = 0, iKillContri = 0;  // contribution for a fight and for the kill
  int iFiniExp = 0;                  // legion experience for a fight

  FIELDS(szName, iBoxImage, iMonster1, iMonster2, iMonster3, iMonster4, iMonster5, iMonster6,
         iScene, iBuff, iContri, iKillContri, iFiniExp)
};

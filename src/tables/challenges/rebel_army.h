// A rebel; iId is 100000 + the quality x 10000 + the level.
#pragma once

#include "tables/base/table.h"

struct RebelArmyDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iType = 0;
  int iImporent = 0;  // quality
  int iLv = 0, iAtk = 0;
  int64_t lHp = 0;  // of one enemy
  int iPhyDef = 0, iMagDef = 0, iHitR = 0, iDodgeR = 0, iCritR = 0, iAntiknockR = 0;
  RowText szReadme;

  FIELDS(szName, iType, iImporent, iLv, iAtk, lHp, iPhyDef, iMagDef, iHitR, iDodgeR, iCritR,
         iAntiknockR, szReadme)
};
using RebelArmySC = TableOf<RebelArmyDT>;

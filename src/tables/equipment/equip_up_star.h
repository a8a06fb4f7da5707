// A star of a piece of equipment; iId is the piece's id x 100 + the star.
#pragma once

#include "tables/base/table.h"

struct EquipUpStarDT : NBaseSCDT {
  int iEquipId = 0;
  RowText szEquipName;
  int iUpLv = 0;   // the star
  int iUpExp = 0;  // experience that fills it
  int iBasicExp = 0, iCriticalHitsOdds = 0, iCriticalHitsResult = 0;
  int iInitial = 0;  // base chance of a try, in ten-thousandths
  // What one try costs: silver, ingots, fragments.
  int iSilverNum1 = 0, iGoldNum2 = 0, iDebrisId = 0, iDebrisNum = 0;
  int iProId = 0, iAddPro = 0;  // attribute that grows while the star fills
  int iAddNum = 0;              // and what the full star adds

  FIELDS(iEquipId, szEquipName, iUpLv, iUpExp, iBasicExp, iCriticalHitsOdds, iCriticalHitsResult,
         iInitial, iSilverNum1, iGoldNum2, iDebrisId, iDebrisNum, iProId, iAddPro, iAddNum)
};

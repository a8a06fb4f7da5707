// A piece of equipment.
#pragma once

#include "tables/base/table.h"

struct EquipDT : NBaseSCDT {
  RowText szName;
  int iIcon = 0;
  int iColour = 0;  // quality: 2 green, 3 blue, 4 violet, 5 orange, 6 red
  RowText szDescribe;
  int iSite = 0;  // 1 weapon, 2 armour, 3 helmet, 4 belt
  int iGoldId = 0, iGoldNum = 0;
  // Attribute of strengthening: id, at level 1, with each further level.
  int iIntenProId = 0, iStartPro = 0, iAddPro = 0;
  // Attributes of refining, for each level.
  int iRefinProId1 = 0, iRefinPro1 = 0, iRefinProId2 = 0, iRefinPro2 = 0;

  FIELDS(szName, iIcon, iColour, szDescribe, iSite, iGoldId, iGoldNum, iIntenProId, iStartPro,
         iAddPro, iRefinProId1, iRefinPro1, iRefinProId2, iRefinPro2)
};

// A treasure.
#pragma once

#include "tables/base/table.h"

struct TreasureDT : NBaseSCDT {
  RowText szName;
  int iIcon = 0;
  int iImportant = 0;  // quality, 1 to 7
  RowText szDescribe;
  int iSite = 0;  // 5 and 6 are the slots of a hero; 7 only feeds others
  bool isOnlyFood() const { return iSite == 7; }
  bool canBeRefined() const { return !isOnlyFood() && iImportant > 4; }  // from orange ones on
  // Attribute of strengthening: id, at level 1, with each further level.
  int iIntenProId1 = 0, iStartPro1 = 0, iAddPro1 = 0;
  int iIntenProId2 = 0, iStartPro2 = 0, iAddPro2 = 0;
  // Attributes of refining, for each level.
  int iRefinProId1 = 0, iRefinPro1 = 0, iRefinProId2 = 0, iRefinPro2 = 0;
  int iExp = 0;   // experience it gives when fed to another treasure
  int iList = 0;  // order in the bag, highest first

  FIELDS(szName, iIcon, iImportant, szDescribe, iSite, iIntenProId1, iStartPro1, iAddPro1,
         iIntenProId2, iStartPro2, iAddPro2, iRefinProId1, iRefinPro1, iRefinProId2, iRefinPro2,
         iExp, iList)
};

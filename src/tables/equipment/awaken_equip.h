// An awakening item.
#pragma once

#include "tables/base/table.h"

struct AwakenEquipDT : NBaseSCDT {
  RowText szName;
  int iIcon = 0;
  int iImportant = 0;  // quality
  RowText szDesc;
  int iCount = 0;
  int iResolveCount = 0;  // god souls for selling one
  int iList = 0;          // order in the bag, lowest first
  int iType = 0;
  // The items that make it; a first id of 0 = cannot be made.
  int iSynthesisId1 = 0, iSynthesisNum1 = 0, iSynthesisId2 = 0, iSynthesisNum2 = 0,
      iSynthesisId3 = 0, iSynthesisNum3 = 0, iSynthesisId4 = 0, iSynthesisNum4 = 0;
  int iMoenyNum = 0;  // and the silver
  // Attributes it gives.
  int iAddProId1 = 0, iAddPro1 = 0, iAddProId2 = 0, iAddPro2 = 0, iAddProId3 = 0, iAddPro3 = 0,
      iAddProId4 = 0, iAddPro4 = 0;

  FIELDS(szName, iIcon, iImportant, szDesc, iCount, iResolveCount, iList, iType, iSynthesisId1,
         iSynthesisNum1, iSynthesisId2, iSynthesisNum2, iSynthesisId3, iSynthesisNum3,
         iSynthesisId4, iSynthesisNum4, iMoenyNum, iAddProId1, iAddPro1, iAddProId2, iAddPro2,
         iAddProId3, iAddPro3, iAddProId4, iAddPro4)
};

// A costume.
#pragma once

#include "tables/base/table.h"

// Holds one costume's looks, effect texts and two attribute pairs, loaded by position and looked
// up by id.
struct FashionableDressDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iModel = 0, iIcon = 0;
  int iImportant = 0;                              // quality
  RowText szMagic1, szMagic2, szMagic3, szMagic4;  // stand in for the role model's
  int iPropertyId1 = 0, iPropertyNum1 = 0, iPropertyId2 = 0, iPropertyNum2 = 0;
  int iTimeLimit = 0;

  // A new column must be inserted here where the file has it; with iId a row now takes 14 fields.
  FIELDS(szName, iModel, iIcon, iImportant, szMagic1, szMagic2, szMagic3, szMagic4, iPropertyId1,
         iPropertyNum1, iPropertyId2, iPropertyNum2, iTimeLimit)
};

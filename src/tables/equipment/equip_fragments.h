// An equipment fragment.
#pragma once

#include "tables/base/table.h"

struct EquipFragmentsDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iIcon = 0;
  int iColour = 0;  // quality
  RowText szDescribe;
  int iPileNum = 0;
  int iList = 0;     // order in the bag, lowest first
  int iBondNum = 0;  // how many make one piece
  int iGoldType = 0, iGoldNum = 0;
  int iDstEquipId = 0;  // the piece they make

  FIELDS(szName, iIcon, iColour, szDescribe, iPileNum, iList, iBondNum, iGoldType, iGoldNum,
         iDstEquipId)
};

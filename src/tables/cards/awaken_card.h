// An awakening level of the hero cards; iId is the level, 1 to 60.
#pragma once

#include "tables/base/table.h"

struct AwakenCardDT : NBaseSCDT {
  static constexpr int kLevelsOfAStar = 10;

  int iCardNeedLv = 0, iNeedMoeny = 0;
  int iNeedGoods = 0, iNeedCard = 0;  // goods and cards of the same hero that it takes
  // Awakening items that complete the level.
  int iEquipID1 = 0, iEquipID2 = 0, iEquipID3 = 0, iEquipID4 = 0;
  // Attributes of a card at this level.
  int iAddProId1 = 0, iAddPro1 = 0, iAddProId2 = 0, iAddPro2 = 0, iAddProId3 = 0, iAddPro3 = 0,
      iAddProId4 = 0, iAddPro4 = 0;
  RowText szDesc;

  FIELDS(iCardNeedLv, iNeedMoeny, iNeedGoods, iNeedCard, iEquipID1, iEquipID2, iEquipID3, iEquipID4,
         iAddProId1, iAddPro1, iAddProId2, iAddPro2, iAddProId3, iAddPro3, iAddProId4, iAddPro4,
         szDesc)
};

// A level of a strengthen master: what the whole line-up gains when all its pieces got that far.
#pragma once

#include "tables/base/table.h"

enum class EM_Master { EquipIntensify = 1, EquipRefine, TreasureIntensify, TreasureRefine };

struct MasterDT : NBaseSCDT {
  int iType = 0;  // an EM_Master
  bool isOf(EM_Master master) const { return iType == static_cast<int>(master); }
  int iLv = 0;
  // Attributes; iPro belongs to iProId2.
  int iProID1 = 0, iPro1 = 0, iProId2 = 0, iPro = 0, iProId3 = 0, iPro3 = 0, iProId4 = 0, iPro4 = 0,
      iProId5 = 0, iPro5 = 0;

  FIELDS(iType, iLv, iProID1, iPro1, iProId2, iPro, iProId3, iPro3, iProId4, iPro4, iProId5, iPro5)
};

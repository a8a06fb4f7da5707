// An enemy of a fight.
#pragma once

#include "tables/base/table.h"

// Holds one enemy's values together with the id of its role model and its skill list; rows are
// reached by id alone.
struct MonsterDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iImportant = 0, iCardCamp = 0, iAnger = 0;
  int iAtk = 0, iHp = 0, iDef = 0, iMDef = 0;
  int iHitR = 0, iDodgeR = 0, iCritR = 0, iAntiknockR = 0;
  int iStatelId1 = 0;    // role model
  // Loaded unsplit, so a reader has to cut it at ";" itself.
  RowText szModelMagic;  // skills, "11;12;13"

  FIELDS(szName, iImportant, iCardCamp, iAnger, iAtk, iHp, iDef, iMDef, iHitR, iDodgeR, iCritR,
         iAntiknockR, iStatelId1, szModelMagic)
};

// How a hero or an enemy looks and moves in a fight; the numbers 1 to 4 are its skill slots.
#pragma once

#include "tables/base/table.h"

struct RoleModelDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iModel = 0;  // figure "SD" + iModel + "_bytes"
  RowText szMagic1, szMagic2, szMagic3,
      szMagic4;  // effects of the cast and of the hit, "20;21"
  RowText szReadme;
  int iIcon = 0;
  // 99 = acts from its own place, else it walks to the target.
  int iAttackPos1 = 0, iAttackPos2 = 0, iAttackPos3 = 0, iAttackPos4 = 0;
  // Pieces the damage comes in, 1 to 10.
  int iMagicHarm1 = 0, iMagicHarm2 = 0, iMagicHarm3 = 0, iMagicHarm4 = 0;
  // 2 = one effect for all targets, else one for each.
  int iMagicType1 = 0, iMagicType2 = 0, iMagicType3 = 0, iMagicType4 = 0;
  // Background colour of the joint-skill show.
  int iFitMagic1 = 0, iFitMagic2 = 0, iFitMagic3 = 0, iFitMagic4 = 0;

  FIELDS(szName, iModel, szMagic1, szMagic2, szMagic3, szMagic4, szReadme, iIcon, iAttackPos1,
         iAttackPos2, iAttackPos3, iAttackPos4, iMagicHarm1, iMagicHarm2, iMagicHarm3, iMagicHarm4,
         iMagicType1, iMagicType2, iMagicType3, iMagicType4, iFitMagic1, iFitMagic2, iFitMagic3,
         iFitMagic4)
};

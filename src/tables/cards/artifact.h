// An artifact level; it shows as stage iId / 10 and step iId % 10.
#pragma once

#include "tables/base/table.h"

struct ArtifactDT : NBaseSCDT {
  int iHp = 0, iAtk = 0, iDef = 0, iMagDef = 0;
  int iItemId = 0, iItemNum = 0;  // goods that lead there from the level below

  FIELDS(iHp, iAtk, iDef, iMagDef, iItemId, iItemNum)
};

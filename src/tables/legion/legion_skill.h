// A level of a legion skill.
#pragma once

#include "tables/base/table.h"

struct LegionSkillDT : NBaseSCDT {
  int iType = 0, iLevel = 0;
  int iIcon = 0;
  RowText szDesc;
  int iBuffID = 0, iBuffCount = 0;  // attribute it gives; 31 = more experience, in ten-thousandths
  int iLevelUpCost = 0;             // contribution that leads there

  FIELDS(iType, iLevel, iIcon, szDesc, iBuffID, iBuffCount, iLevelUpCost)
};

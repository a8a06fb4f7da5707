// An attribute that a refine level opens.
#pragma once

#include "tables/base/table.h"

struct TreasureSkillDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iRefineLv = 0, iProId = 0;

  FIELDS(iRefineLv, iProId)
};

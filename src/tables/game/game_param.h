// A tuning value of the game; what its numbers mean depends on iId.
#pragma once

#include "tables/base/table.h"

struct GameParamDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iParam1 = 0, iParam2 = 0, iParam3 = 0, iParam4 = 0;

  FIELDS(iParam1, iParam2, iParam3, iParam4)
};

// The four score boxes of a god-equipment event.
#pragma once

#include "tables/base/table.h"

struct GodDressBoxDT : NBaseSCDT {
  // Score that opens it, and its award.
  int iParam1 = 0, iAwardBox1 = 0, iParam2 = 0, iAwardBox2 = 0, iParam3 = 0, iAwardBox3 = 0,
      iParam4 = 0, iAwardBox4 = 0;

  FIELDS(iParam1, iAwardBox1, iParam2, iAwardBox2, iParam3, iAwardBox3, iParam4, iAwardBox4)
};

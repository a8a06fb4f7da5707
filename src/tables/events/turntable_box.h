// A box for the draws of a week at the turntable.
#pragma once

#include "tables/base/table.h"

struct TurntableBoxDT : NBaseSCDT {
  int iCount = 0;  // draws that open it
  int iBoxId = 0;  // award; 0 = none

  FIELDS(iCount, iBoxId)
};

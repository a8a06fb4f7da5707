// A window in which the sky-fortune wheel is open.
#pragma once

#include "tables/base/table.h"

struct OpenSkyFortuneTimeDT : NBaseSCDT {
  int iOpenTime = 0, iEndTime = 0;  // yyyymmdd; the second day is not included

  FIELDS(iOpenTime, iEndTime)
};

// An award for all recharges together.
#pragma once

#include "tables/base/table.h"

struct FirstRechargeDT : NBaseSCDT {
  int iCondition = 0;
  RowText szAward;  // "type;id;count#type;id;count"

  FIELDS(iCondition, szAward)
};

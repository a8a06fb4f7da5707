// An award for all festival recharges together.
#pragma once

#include "tables/base/table.h"

struct NewYearMultiRechargeAwardDT : NBaseSCDT {
  int iCondition = 0;              // yuan
  RowText szAward;                 // "type;id;count#type;id;count"
  int iTimeBeg = 0, iTimeEnd = 0;  // yyyymmdd; the second day is not included

  FIELDS(iCondition, szAward, iTimeBeg, iTimeEnd)
};

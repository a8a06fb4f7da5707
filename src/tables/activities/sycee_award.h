// One of the sixteen ingot awards for coming back.
#pragma once

#include "tables/base/table.h"

struct SyceeAwardDT : NBaseSCDT {
  int iCondition = 0;  // day of the account, from 1
  RowText szAward;     // "type;id;count#type;id;count"

  FIELDS(iCondition, szAward)
};

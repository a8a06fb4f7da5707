// Parts of made-up player names.
#pragma once

#include "tables/base/table.h"

struct RandNameDT : NBaseSCDT {
  RowText szName1, szName2;
  RowText szNameM, szNameW;  // endings for men and women

  FIELDS(szName1, szName2, szNameM, szNameW)
};

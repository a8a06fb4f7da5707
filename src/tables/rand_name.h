// Parts of made-up player names.
#pragma once

#include "tables/base/table.h"

struct RandNameDT : NBaseSCDT {
  std::string szName1, szName2;
  std::string szNameM, szNameW;  // endings for men and women

  FIELDS(szName1, szName2, szNameM, szNameW)
};
using RandNameSC = TableOf<RandNameDT>;

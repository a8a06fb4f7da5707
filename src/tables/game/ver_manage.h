// An icon that a version opens.
#pragma once

#include "tables/base/table.h"

struct VERManageDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szOpenIcon;

  FIELDS(szOpenIcon)
};

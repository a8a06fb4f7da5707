// Something that happens on a patrol.
#pragma once

#include "tables/base/table.h"

struct PatrolEventDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szDes;  // with "【x】" hero, "【x1】" award, "【x2】" friend, "【x3】" hours
  int iAwardId = 0, iDoubleOdds = 0;
  int iLand1 = 0, iLand2 = 0, iLand3 = 0, iLand4 = 0, iLand5 = 0, iLand6 = 0;

  FIELDS(szDes, iAwardId, iDoubleOdds, iLand1, iLand2, iLand3, iLand4, iLand5, iLand6)
};

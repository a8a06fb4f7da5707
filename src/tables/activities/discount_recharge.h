// A rebate on recharging.
#pragma once

#include "tables/base/table.h"

struct DiscountRechargeDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iLevel = 0;         // yuan that earn it
  int iReturn = 0;        // ingots returned
  int iDiscountTime = 0;  // hours it lasts

  FIELDS(iLevel, iReturn, iDiscountTime)
};

// The silver that the lucky symbol promises at player level iId.
#pragma once

#include "tables/base/table.h"

struct ActLuckyLevelConfigDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iCoinCost = 0;

  FIELDS(iCoinCost)
};

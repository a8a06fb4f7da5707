// A line-up of rebels.
#pragma once

#include "tables/base/table.h"

struct RebelArmyDeployDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iRandom = 0;      // weight
  RowText szMonsterId;  // card ids by place, "1;2;3;4;5;6"; the fifth is the one shown
  int iAwayTime = 0, iShowId = 0;

  FIELDS(iRandom, szMonsterId, iAwayTime, iShowId)
};

// A talent that a breakthrough opens.
#pragma once

#include "tables/base/table.h"

struct CardTalentDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  // 1 = the hero himself, else a wider circle, which gains the first attribute only.
  int iTarget = 0;
  int iPropertyId1 = 0, iPropertyNum1 = 0, iPropertyId2 = 0, iPropertyNum2 = 0;
  RowText szReadme;

  FIELDS(szName, iTarget, iPropertyId1, iPropertyNum1, iPropertyId2, iPropertyNum2, szReadme)
};

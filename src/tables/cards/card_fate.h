// The fates of the hero card iId.
#pragma once

#include "tables/base/table.h"

struct CardFateDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iCardQualityLower = 0, iCardQualityUpper = 0;
  RowText szFateId;  // CardFateData rows, "11;12"; ids below 1 count for nothing

  FIELDS(szName, iCardQualityLower, iCardQualityUpper, szFateId)
};

// A hero fragment.
#pragma once

#include "tables/base/table.h"

struct CardFragmentDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iIcon = 0;
  int iImportant = 0;  // quality
  RowText szReadme;
  int iNeedNum = 0;    // how many make one card
  int iNewCardId = 0;  // the card they make

  FIELDS(szName, iIcon, iImportant, szReadme, iNeedNum, iNewCardId)
};

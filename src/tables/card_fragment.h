// A hero fragment.
#pragma once

#include "tables/base/table.h"

struct CardFragmentDT : NBaseSCDT {
  static constexpr bool hasList = false;
  std::string szName;
  int iIcon = 0;
  int iImportant = 0;  // quality
  std::string szReadme;
  int iNeedNum = 0;    // how many make one card
  int iNewCardId = 0;  // the card they make

  FIELDS(szName, iIcon, iImportant, szReadme, iNeedNum, iNewCardId)
};
using CardFragmentSC = TableOf<CardFragmentDT>;

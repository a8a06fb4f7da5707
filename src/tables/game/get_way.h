// Where resource iId can be obtained.
#pragma once

#include <array>

#include "tables/base/table.h"

struct GetWayDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iResType = 0;
  RowText szResName;
  // Page and its argument; an empty one is no way.
  RowText szGetWayGoPage1, szGetWayGoPage2, szGetWayGoPage3, szGetWayGoPage4, szGetWayGoPage5;
  int iParam1 = 0, iParam2 = 0, iParam3 = 0, iParam4 = 0, iParam5 = 0;
  RowText szGetWayName1, szGetWayName2, szGetWayName3, szGetWayName4, szGetWayName5;
  RowText szGetWayDesc1, szGetWayDesc2, szGetWayDesc3, szGetWayDesc4, szGetWayDesc5;
  RowText szRemarks;

  // ways() fills this by position, so the order of these members must match its braces.
  struct Way {
    RowText page;
    int tab;
    RowText name, desc;
  };
  // Gathers the numbered columns into one array that a caller can loop over; index 0 holds the
  // fields that end in 1. All five entries come back, unused ones too, so the caller has to skip
  // those with an empty page.
  std::array<Way, 5> ways() const {
    return {{{szGetWayGoPage1, iParam1, szGetWayName1, szGetWayDesc1},
             {szGetWayGoPage2, iParam2, szGetWayName2, szGetWayDesc2},
             {szGetWayGoPage3, iParam3, szGetWayName3, szGetWayDesc3},
             {szGetWayGoPage4, iParam4, szGetWayName4, szGetWayDesc4},
             {szGetWayGoPage5, iParam5, szGetWayName5, szGetWayDesc5}}};
  }

  // The fields go way by way here, while the declarations group them by kind. A sixth way would
  // need its fields in both places and an entry in ways().
  FIELDS(iResType, szResName, szGetWayGoPage1, iParam1, szGetWayName1, szGetWayDesc1,
         szGetWayGoPage2, iParam2, szGetWayName2, szGetWayDesc2, szGetWayGoPage3, iParam3,
         szGetWayName3, szGetWayDesc3, szGetWayGoPage4, iParam4, szGetWayName4, szGetWayDesc4,
         szGetWayGoPage5, iParam5, szGetWayName5, szGetWayDesc5, szRemarks)
};

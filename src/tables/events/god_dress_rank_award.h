// The awards for ten bands of places in a god-equipment event.
#pragma once

#include "tables/base/table.h"

struct GodDressRankAwardDT : NBaseSCDT {
  // First and last place of the bands.
  int iRankBeg1 = 0, iRankBeg2 = 0, iRankBeg3 = 0, iRankBeg4 = 0, iRankBeg5 = 0, iRankBeg6 = 0,
      iRankBeg7 = 0, iRankBeg8 = 0, iRankBeg9 = 0, iRankBeg10 = 0;
  int iRankEnd1 = 0, iRankEnd2 = 0, iRankEnd3 = 0, iRankEnd4 = 0, iRankEnd5 = 0, iRankEnd6 = 0,
      iRankEnd7 = 0, iRankEnd8 = 0, iRankEnd9 = 0, iRankEnd10 = 0;
  // "type;id;count#type;id;count"
  RowText szAward1, szAward2, szAward3, szAward4, szAward5, szAward6, szAward7, szAward8, szAward9,
      szAward10;

  FIELDS(iRankBeg1, iRankEnd1, szAward1, iRankBeg2, iRankEnd2, szAward2, iRankBeg3, iRankEnd3,
         szAward3, iRankBeg4, iRankEnd4, szAward4, iRankBeg5, iRankEnd5, szAward5, iRankBeg6,
         iRankEnd6, szAward6, iRankBeg7, iRankEnd7, szAward7, iRankBeg8, iRankEnd8, szAward8,
         iRankBeg9, iRankEnd9, szAward9, iRankBeg10, iRankEnd10, szAward10)
};

// An event of the god-equipment draw.
#pragma once

#include "tables/base/table.h"

struct GodDressDT : NBaseSCDT {
  int iBeginTime = 0, iEndTime = 0;  // yyyymmdd
  RowText szAward;                   // its first id picks the picture
  int iBuyAward = 0;                 // award that previews a draw
  int iBuyTimes = 0;                 // draws a day
  int iOnePrice = 0, iTenPrice = 0;  // in ingots, for one and for ten draws
  int iRankAwardID = 0;
  int iBoxAwardID = 0;  // its GodDressBox row and its GodDressRankAward row

  FIELDS(iBeginTime, iEndTime, szAward, iBuyAward, iBuyTimes, iOnePrice, iTenPrice, iRankAwardID,
         iBoxAwardID)
};

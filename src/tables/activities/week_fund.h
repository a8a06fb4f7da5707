// A week's fund: bought once, it pays on seven days.
#pragma once

#include "tables/base/table.h"

struct WeekFundDT : NBaseSCDT {
  int itype = 0;
  int iActivityBegin = 0, iActivityEnd = 0;  // sale, yyyymmdd; the second day is not included
  int iAwardEnd = 0;                         // when the last day can be claimed
  int iRechargeNum = 0;
  // "type;id;count#type;id;count".
  RowText szAward1, szAward2, szAward3, szAward4, szAward5, szAward6, szAward7;
  RowText szNote;  // an award list that stands for the whole

  FIELDS(itype, iActivityBegin, iActivityEnd, iAwardEnd, iRechargeNum, szAward1, szAward2, szAward3,
         szAward4, szAward5, szAward6, szAward7, szNote)
};

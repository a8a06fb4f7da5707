// The awards for ten bands of places in a god-equipment event.
#pragma once

#include "tables/base/table.h"

// Each band is a triple with one closing number: first place, last place and the award between
// them. Band 10 is thus iRankBeg10, iRankEnd10 and szAward10. The struct only holds the values, so
// a lookup by place has to compare it with the bands by name.
struct GodDressRankAwardDT : NBaseSCDT {
  // A band left at its defaults runs from 0 to 0 with an empty award.
  int iRankBeg1 = 0, iRankEnd1 = 0;
  std::string szAward1;
  int iRankBeg2 = 0, iRankEnd2 = 0;
  std::string szAward2;
  int iRankBeg3 = 0, iRankEnd3 = 0;
  std::string szAward3;
  int iRankBeg4 = 0, iRankEnd4 = 0;
  std::string szAward4;
  int iRankBeg5 = 0, iRankEnd5 = 0;
  std::string szAward5;
  int iRankBeg6 = 0, iRankEnd6 = 0;
  std::string szAward6;
  int iRankBeg7 = 0, iRankEnd7 = 0;
  std::string szAward7;
  int iRankBeg8 = 0, iRankEnd8 = 0;
  std::string szAward8;
  int iRankBeg9 = 0, iRankEnd9 = 0;
  std::string szAward9;
  int iRankBeg10 = 0, iRankEnd10 = 0;
  std::string szAward10;

  FIELDS(iRankBeg1, iRankEnd1, szAward1, iRankBeg2, iRankEnd2, szAward2, iRankBeg3, iRankEnd3,
         szAward3, iRankBeg4, iRankEnd4, szAward4, iRankBeg5, iRankEnd5, szAward5, iRankBeg6,
         iRankEnd6, szAward6, iRankBeg7, iRankEnd7, szAward7, iRankBeg8, iRankEnd8, szAward8,
         iRankBeg9, iRankEnd9, szAward9, iRankBeg10, iRankEnd10, szAward10)
};
using GodDressRankAwardSC = TableOf<GodDressRankAwardDT>;

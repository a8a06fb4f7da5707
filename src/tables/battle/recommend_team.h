// A recommended team.
#pragma once

#include "tables/base/table.h"

struct RecommendTeamDT : NBaseSCDT {
  int iCardCamp = 0;  // 1 Wei, 2 Shu, 3 Wu, 4 other heroes
  RowText szName;
  // Cards; below 1 = empty, 1000 = the leader.
  int iPos1 = 0, iPos2 = 0, iPos3 = 0, iPos4 = 0, iPos5 = 0, iPos6 = 0;
  RowText szDesc;

  FIELDS(iCardCamp, szName, iPos1, iPos2, iPos3, iPos4, iPos5, iPos6, szDesc)
};

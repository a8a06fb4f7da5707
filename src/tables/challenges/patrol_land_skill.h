// A level of a patrol land's skill, from level 0.
#pragma once

#include "tables/base/table.h"

struct PatrolLandSkillDT : NBaseSCDT {
  int iLandId = 0, iLv = 0;
  RowText szDesc;
  int iOdds = 0, iMulti = 0;
  int iNeedTime = 0;  // hours patrolled on the land
  int iCostSycee = 0;

  FIELDS(iLandId, iLv, szDesc, iOdds, iMulti, iNeedTime, iCostSycee)
};

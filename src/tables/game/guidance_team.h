// What starts a run of the tutorial.
#pragma once

#include "tables/base/table.h"

struct GuidanceTeamDT : NBaseSCDT {
  int iTrigger = 0;
  int iCondition = 0;   // player level, award box or stage, as the trigger has it
  int iGuidanceId = 0;  // its first step

  FIELDS(iTrigger, iCondition, iGuidanceId)
};

// A line that is spoken in a stage's fight.
#pragma once

#include "tables/base/table.h"

struct DungeonDialogDT : NBaseSCDT {
  int iTollgateId = 0;
  // When it is spoken: 2 at the end, 3 before a role falls, ...
  int iCondition = 0, iConditionParam = 0;
  RowText szRoleName;
  int iModeId = 0;
  int iAnchor = 0;  // side of the speaker
  RowText szDialog;

  FIELDS(iTollgateId, iCondition, iConditionParam, szRoleName, iModeId, iAnchor, szDialog)
};

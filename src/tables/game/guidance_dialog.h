// A line of the tutorial; row 90000 lists the pages that interrupt a step.
#pragma once

#include "tables/base/table.h"

struct GuidanceDialogDT : NBaseSCDT {
  int iGroup = 0;  // lines of one group follow each other
  RowText szRoleName;
  int iModeId = 0;
  int iAnchor = 0;  // side of the speaker
  RowText szDialog;

  FIELDS(iGroup, szRoleName, iModeId, iAnchor, szDialog)
};

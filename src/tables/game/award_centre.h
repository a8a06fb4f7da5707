// The texts for a kind of award in the award centre.
#pragma once

#include "tables/base/table.h"

struct AwardCentreDT : NBaseSCDT {
  RowText szTitle;
  RowText szDesc;  // with "【x】" and "【x1】" for the award's parameters
  RowText szNote;

  FIELDS(szTitle, szDesc, szNote)
};

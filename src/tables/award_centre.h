// The texts for a kind of award in the award centre.
#pragma once

#include "tables/base/table.h"

struct AwardCentreDT : NBaseSCDT {
  std::string szTitle;
  std::string szDesc;  // with "【x】" and "【x1】" for the award's parameters
  std::string szNote;

  FIELDS(szTitle, szDesc, szNote)
};
using AwardCentreSC = TableOf<AwardCentreDT>;

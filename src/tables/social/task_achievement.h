// An achievement; the rows of one condition follow each other.
#pragma once

#include "tables/base/table.h"

struct TaskAchievementDT : NBaseSCDT {
  int iOpenLv = 0;
  int iIcon = 0;
  RowText szDesc;  // with "【x】" for iConditionParam
  int iCondition = 0, iConditionParam = 0;
  int iAwardId = 0;

  FIELDS(iOpenLv, iIcon, szDesc, iCondition, iConditionParam, iAwardId)
};

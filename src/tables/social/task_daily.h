// A daily or main-line task.
#pragma once

#include "tables/base/table.h"

struct TaskDailyDT : NBaseSCDT {
  int iTaskType = 0;              // 1 daily, 2 main line
  int iOpenLv = 0, iCloseLv = 0;  // both included
  int iIconId = 0;
  RowText szDesc;  // with "【x】" for iConditionParam
  int iCondition = 0, iConditionParam = 0;
  int iGotoId = 0;
  int iAwardMoney = 0;  // silver of a main-line task
  // Award and task points by band of player levels.
  int iAwardId1 = 0, iAwardId2 = 0, iAwardId3 = 0, iAwardId4 = 0, iAwardId5 = 0, iAwardId6 = 0,
      iAwardId7 = 0, iAwardId8 = 0, iAwardId9 = 0, iAwardId10 = 0, iAwardId11 = 0;
  int iScore1 = 0, iScore2 = 0, iScore3 = 0, iScore4 = 0, iScore5 = 0, iScore6 = 0, iScore7 = 0,
      iScore8 = 0, iScore9 = 0, iScore10 = 0, iScore11 = 0;

  FIELDS(iTaskType, iOpenLv, iCloseLv, iIconId, szDesc, iCondition, iConditionParam, iGotoId,
         iAwardMoney, iAwardId1, iAwardId2, iAwardId3, iAwardId4, iAwardId5, iAwardId6, iAwardId7,
         iAwardId8, iAwardId9, iAwardId10, iAwardId11, iScore1, iScore2, iScore3, iScore4, iScore5,
         iScore6, iScore7, iScore8, iScore9, iScore10, iScore11)
};

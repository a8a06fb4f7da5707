// The boxes for task points at a range of player levels.
#pragma once

#include "tables/base/table.h"

struct TaskBoxDT : NBaseSCDT {
  int iOpenLv = 0, iCloseLv = 0;  // the second is not included
  // Award (0 = no box) and the points that open it.
  int iBox1Id = 0, iScore1 = 0, iBox2Id = 0, iScore2 = 0, iBox3Id = 0, iScore3 = 0, iBox4Id = 0,
      iScore4 = 0, iBox5Id = 0, iScore5 = 0;
  int iScoreMax = 0;  // points that fill the bar

  FIELDS(iOpenLv, iCloseLv, iBox1Id, iScore1, iBox2Id, iScore2, iBox3Id, iScore3, iBox4Id, iScore4,
         iBox5Id, iScore5, iScoreMax)
};

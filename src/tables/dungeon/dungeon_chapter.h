// A chapter of the main dungeon; other fights take their scene from such rows too.
#pragma once

#include "tables/base/table.h"

struct DungeonChapterDT : NBaseSCDT {
  int iChapterType = 0;  // kind of fight: 1 main line, 2 elite, 3 legend, ...
  RowText szChapterName, szChapterDesc;
  int iChapterImage = 0, iRoleImage = 0;
  RowText szTollgateId;  // its stages in order, "1001;1002"
  // Awards for stars collected; a need below 1 = no box.
  int iBox1 = 0, iNeedStar1 = 0, iBox2 = 0, iNeedStar2 = 0, iBox3 = 0, iNeedStar3 = 0;
  RowText szFirstAward;

  FIELDS(iChapterType, szChapterName, szChapterDesc, iChapterImage, iRoleImage, szTollgateId, iBox1,
         iNeedStar1, iBox2, iNeedStar2, iBox3, iNeedStar3, szFirstAward)
};

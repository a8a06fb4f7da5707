// A chapter of the legion dungeon.
#pragma once

#include "tables/base/table.h"

struct LegionChapterDT : NBaseSCDT {
  RowText szName;
  // One stage for each camp.
  int iTollgateId1 = 0, iTollgateId2 = 0, iTollgateId3 = 0, iTollgateId4 = 0;
  int iImage = 0;
  RowText szAward;  // "type;id;count#type;id;count"

  FIELDS(szName, iTollgateId1, iTollgateId2, iTollgateId3, iTollgateId4, iImage, szAward)
};

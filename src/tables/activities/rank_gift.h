// A gift pack that a player level opens; the rows of one level share a window.
#pragma once

#include "tables/base/table.h"

struct RankGiftDT : NBaseSCDT {
  int iOpenLevel = 0, iShowPos = 0;
  int iRewardType = 0, iRewardId = 0, iRewardCount = 0;
  int iBuyPrice = 0;   // in ingots
  int iBuyTime = 0;    // how often it may be bought
  int iDiscount = 0;   // 0 = none shown
  RowText szDescribe;  // what the level opens
  RowText szTitile;
  RowText szGetWayGoPage;  // its page, and the name of the level's icon
  int iIcon = 0;

  FIELDS(iOpenLevel, iShowPos, iRewardType, iRewardId, iRewardCount, iBuyPrice, iBuyTime, iDiscount,
         szDescribe, szTitile, szGetWayGoPage, iIcon)
};

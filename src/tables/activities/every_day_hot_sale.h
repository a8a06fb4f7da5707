// A daily hot offer of the seven-day event.
#pragma once

#include "tables/base/table.h"

struct EveryDayHotSaleDT : NBaseSCDT {
  int iDayNum = 0;
  int iConsumeType = 0, iConsumeNum = 0;  // price in a player attribute
  int iGoodsType = 0, iGoodsId = 0, iGoodsNum = 0;
  int iBuyMax = 0, iDiscount = 0;

  FIELDS(iDayNum, iConsumeType, iConsumeNum, iGoodsType, iGoodsId, iGoodsNum, iBuyMax, iDiscount)
};

// The four offering boxes of legion level iId.
#pragma once

#include "tables/base/table.h"

struct LegionAwardDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iNeedNum1 = 0, iNeedNum2 = 0, iNeedNum3 = 0, iNeedNum4 = 0;  // progress that opens the box
  RowText szName1, szName2, szName3, szName4;
  // Resource type, id and count.
  int iGoodsType1 = 0, iGoodsType2 = 0, iGoodsType3 = 0, iGoodsType4 = 0;
  int iGoodsId1 = 0, iGoodsId2 = 0, iGoodsId3 = 0, iGoodsId4 = 0;
  int iGoodsNum1 = 0, iGoodsNum2 = 0, iGoodsNum3 = 0, iGoodsNum4 = 0;
  RowText szPopText1, szPopText2, szPopText3, szPopText4;
  int iMax = 0;  // progress that fills the bar

  FIELDS(iNeedNum1, szName1, iGoodsType1, iGoodsId1, iGoodsNum1, szPopText1, iNeedNum2, szName2,
         iGoodsType2, iGoodsId2, iGoodsNum2, szPopText2, iNeedNum3, szName3, iGoodsType3, iGoodsId3,
         iGoodsNum3, szPopText3, iNeedNum4, szName4, iGoodsType4, iGoodsId4, iGoodsNum4, szPopText4,
         iMax)
};

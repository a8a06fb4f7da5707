// The four offering boxes of legion level iId.
#pragma once

#include "tables/base/table.h"

// The members are grouped box by box: progress needed, name, then resource type, id and count,
// then the pop-up text. The closing digit is the box, so iNeedNum2 goes with szName2 and
// iGoodsId2.
struct LegionAwardDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iNeedNum1 = 0;
  std::string szName1;
  int iGoodsType1 = 0, iGoodsId1 = 0, iGoodsNum1 = 0;
  std::string szPopText1;
  int iNeedNum2 = 0;
  std::string szName2;
  int iGoodsType2 = 0, iGoodsId2 = 0, iGoodsNum2 = 0;
  std::string szPopText2;
  int iNeedNum3 = 0;
  std::string szName3;
  int iGoodsType3 = 0, iGoodsId3 = 0, iGoodsNum3 = 0;
  std::string szPopText3;
  int iNeedNum4 = 0;
  std::string szName4;
  int iGoodsType4 = 0, iGoodsId4 = 0, iGoodsNum4 = 0;
  std::string szPopText4;
  int iMax = 0;  // progress that fills the bar

  // Follows the same box-by-box order, with iMax last because it belongs to the whole bar.
  FIELDS(iNeedNum1, szName1, iGoodsType1, iGoodsId1, iGoodsNum1, szPopText1, iNeedNum2, szName2,
         iGoodsType2, iGoodsId2, iGoodsNum2, szPopText2, iNeedNum3, szName3, iGoodsType3, iGoodsId3,
         iGoodsNum3, szPopText3, iNeedNum4, szName4, iGoodsType4, iGoodsId4, iGoodsNum4, szPopText4,
         iMax)
};
using LegionAwardSC = TableOf<LegionAwardDT>;

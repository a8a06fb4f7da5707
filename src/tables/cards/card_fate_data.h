// A fate: what a hero gains while certain companions or things are with him.
#pragma once

#include "tables/base/table.h"

struct CardFateDataDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iGoodsType = 0;  // resource type of those: 4 card, 6 equipment, 8 treasure
  RowText szGoodsId;   // their ids, "1001;1002"
  int iAttrID1 = 0, iAttrValue1 = 0, iAttrID2 = 0, iAttrValue2 = 0, iAttrID3 = 0, iAttrValue3 = 0,
      iAttrID4 = 0, iAttrValue4 = 0;
  RowText szReadme;

  FIELDS(szName, iGoodsType, szGoodsId, iAttrID1, iAttrValue1, iAttrID2, iAttrValue2, iAttrID3,
         iAttrValue3, iAttrID4, iAttrValue4, szReadme)
};

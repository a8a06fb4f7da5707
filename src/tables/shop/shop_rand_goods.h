// A good that such a store may offer.
#pragma once

#include "tables/base/table.h"

struct ShopRandGoodsDT : NBaseSCDT {
  int iSetId = 0;
  int iGoodsType = 0, iGoodsId = 0, iGoodsNum = 0;
  int iWeight = 0;  // 0 = always on offer
  int iCostType = 0, iCostId = 0,
      iCostNum = 0;  // the price is iCostNum of player attribute iCostId
  int iIsRecommend = 0;

  FIELDS(iSetId, iGoodsType, iGoodsId, iGoodsNum, iWeight, iCostType, iCostId, iCostNum,
         iIsRecommend)
};

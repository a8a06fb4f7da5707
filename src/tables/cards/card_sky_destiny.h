// What sky-destiny level iId takes.
#pragma once

#include "tables/base/table.h"

struct CardSkyDestinyDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iNeedExp = 0;
  int iGoodsNum = 0;               // stones for one try
  int iOnceUp = 0, iOnceDown = 0;  // what one try gains
  // Bands of experience, the chance in each and the words for it.
  int iNowExp1 = 0, iNowExp2 = 0, iNowExp3 = 0, iNowExp4 = 0, iNowExp5 = 0;
  int iProbability1 = 0, iProbability2 = 0, iProbability3 = 0, iProbability4 = 0, iProbability5 = 0;
  RowText szProbabilityDesc1, szProbabilityDesc2, szProbabilityDesc3, szProbabilityDesc4,
      szProbabilityDesc5;

  FIELDS(iNeedExp, iGoodsNum, iOnceUp, iOnceDown, iNowExp1, iProbability1, szProbabilityDesc1,
         iNowExp2, iProbability2, szProbabilityDesc2, iNowExp3, iProbability3, szProbabilityDesc3,
         iNowExp4, iProbability4, szProbabilityDesc4, iNowExp5, iProbability5, szProbabilityDesc5)
};

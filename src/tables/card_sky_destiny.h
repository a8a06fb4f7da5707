// What sky-destiny level iId takes.
#pragma once

#include "tables/base/table.h"

struct CardSkyDestinyDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iNeedExp = 0;
  int iGoodsNum = 0;               // stones for one try
  int iOnceUp = 0, iOnceDown = 0;  // what one try gains
  // Five bands of experience, each with its chance and the words for it.
  int iNowExp1 = 0, iProbability1 = 0;
  std::string szProbabilityDesc1;
  int iNowExp2 = 0, iProbability2 = 0;
  std::string szProbabilityDesc2;
  int iNowExp3 = 0, iProbability3 = 0;
  std::string szProbabilityDesc3;
  int iNowExp4 = 0, iProbability4 = 0;
  std::string szProbabilityDesc4;
  int iNowExp5 = 0, iProbability5 = 0;
  std::string szProbabilityDesc5;

  FIELDS(iNeedExp, iGoodsNum, iOnceUp, iOnceDown, iNowExp1, iProbability1, szProbabilityDesc1,
         iNowExp2, iProbability2, szProbabilityDesc2, iNowExp3, iProbability3, szProbabilityDesc3,
         iNowExp4, iProbability4, szProbabilityDesc4, iNowExp5, iProbability5, szProbabilityDesc5)
};
using CardSkyDestinySC = TableOf<CardSkyDestinyDT>;

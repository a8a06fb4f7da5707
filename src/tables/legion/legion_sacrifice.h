// A kind of offering to the legion, 1 to 3.
#pragma once

#include "tables/base/table.h"

struct LegionSacrificeDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iSacrificeType = 0;
  int iCostType = 0, iCostCount = 0;  // money kind and amount
  // Progress, contribution and legion experience gained.
  int iSacrificeNum = 0, iSacrificeContributeNum = 0, iSacrificeExpNum = 0;
  int iSacrificeCritNum = 0, iSacrificeCritOdds = 0;
  int iNpc = 0;                      // figure of the kind
  RowText szNotText, szAlreadyText;  // what it says before and after

  FIELDS(szName, iSacrificeType, iCostType, iCostCount, iSacrificeNum, iSacrificeContributeNum,
         iSacrificeExpNum, iSacrificeCritNum, iSacrificeCritOdds, iNpc, szNotText, szAlreadyText)
};

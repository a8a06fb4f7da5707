// A breakthrough step of a hero card; iId is the card's id x 100 + the step, from 1.
#pragma once

#include "tables/base/table.h"

struct CardEvolveDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iEvoLv = 0;  // the breakthrough level it leads to
  int iNeedLv = 0;
  int iNextLvId = 0;  // the next step's row
  int iMoney = 0;
  int iEvolvePill = 0, iNeedCardNum = 0;   // pills and further cards of the hero that it takes
  RowText szTalentName, szTalentDescribe;  // the talent that opens here
  int iTalentId = 0;                       // below 1 = none
  RowText szRemark;
  int iTypeId = 0;

  FIELDS(iEvoLv, iNeedLv, iNextLvId, iMoney, iEvolvePill, iNeedCardNum, szTalentName,
         szTalentDescribe, iTalentId, szRemark, iTypeId)
};

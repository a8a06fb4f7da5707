// A tower stage; the texts hold one number for each star, "3;2;1".
#pragma once

#include "tables/base/table.h"

struct RunningManTollgateDT : NBaseSCDT {
  static constexpr bool hasList = false;
  RowText szName;
  int iMonster1 = 0, iMonster2 = 0, iMonster3 = 0, iMonster4 = 0, iMonster5 = 0, iMonster6 = 0;
  // 1 all enemies fell, 2 within N rounds, 3 own health above N %, 4 at most N own fell.
  int iPassType = 0;
  RowText szPassParams;        // N
  RowText szMoneys, szPrests;  // silver and prestige
  int iSceneId = 0;

  FIELDS(szName, iMonster1, iMonster2, iMonster3, iMonster4, iMonster5, iMonster6, iPassType,
         szPassParams, szMoneys, szPrests, iSceneId)
};

// A daily stage.
#pragma once

#include "tables/base/table.h"

struct DailyPveInfoDT : NBaseSCDT {
  RowText szName, szIcon;
  int iRoleIcon = 0;
  // 1 = open on that weekday; 0 is Sunday.
  int iOpen0 = 0, iOpen1 = 0, iOpen2 = 0, iOpen3 = 0, iOpen4 = 0, iOpen5 = 0, iOpen6 = 0;
  RowText szScene;
  int iTiLi = 0;  // energy

  FIELDS(szName, szIcon, iRoleIcon, iOpen0, iOpen1, iOpen2, iOpen3, iOpen4, iOpen5, iOpen6, szScene,
         iTiLi)
};

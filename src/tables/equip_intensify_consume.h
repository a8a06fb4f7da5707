// The silver that strengthening to level iId costs, by the piece's quality.
#pragma once

#include "tables/base/table.h"

struct EquipIntensifyConsumeDT : NBaseSCDT {
  int iGreen = 0, iBule = 0, iViolet = 0, iOrange = 0, iRed = 0;

  FIELDS(iGreen, iBule, iViolet, iOrange, iRed)
};
using EquipIntensifyConsumeSC = TableOf<EquipIntensifyConsumeDT>;

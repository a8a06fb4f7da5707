// The silver that strengthening to level iId costs, by the piece's quality.
#pragma once

#include <algorithm>

#include "tables/base/table.h"

struct EquipIntensifyConsumeDT : NBaseSCDT {
  int iGreen = 0, iBule = 0, iViolet = 0, iOrange = 0, iRed = 0;
  int iMoney(int quality) const {
    const int values[] = {0, 0, iGreen, iBule, iViolet, iOrange, iRed, 0};
    return values[std::clamp(quality, 0, 7)];
  }

  FIELDS(iGreen, iBule, iViolet, iOrange, iRed)
};

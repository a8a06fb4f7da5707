// The iId-th study of tactics; ten skills take turns.
#pragma once

#include "tables/base/table.h"

struct TacticalDT : NBaseSCDT {
  static constexpr bool hasList = false;
  int iSkillType = 0, iSkillLv = 0;
  int iProId = 0, iProNum = 0;  // attribute it gives
  int iNeedConsume = 0;         // tokens it takes
  RowText szSkillName;

  FIELDS(iSkillType, iSkillLv, iProId, iProNum, iNeedConsume, szSkillName)
};

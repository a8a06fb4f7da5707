// What the hero card iId can be exchanged for.
#pragma once

#include "tables/base/table.h"

struct TransmigrationCardDT : NBaseSCDT {
  int iCost = 0;         // how many of these cards it takes
  RowText szCardTempId;  // Wei, Shu, Wu and other heroes, "1001;1002#1101#1201#1301"
  RowText szCost;        // ingots and general souls, "type;id;count#type;id;count"

  FIELDS(iCost, szCardTempId, szCost)
};

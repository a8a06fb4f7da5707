// The daily gift of VIP level iId.
#pragma once

#include "tables/base/table.h"

struct VipGiftDT : NBaseSCDT {
  RowText szAward;  // "type;id;count#type;id;count"

  FIELDS(szAward)
};

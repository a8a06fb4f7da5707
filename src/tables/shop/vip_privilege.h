// A privilege and its value at each VIP level; row 1 holds the VIP experience that leads to the
// next level.
#pragma once

#include "tables/base/table.h"

struct VipPrivilegeDT : NBaseSCDT {
  RowText szDesc;  // with "【x】" for the value
  int iSite = 0;
  int iLv0 = 0, iLv1 = 0, iLv2 = 0, iLv3 = 0, iLv4 = 0, iLv5 = 0, iLv6 = 0, iLv7 = 0, iLv8 = 0,
      iLv9 = 0, iLv10 = 0, iLv11 = 0, iLv12 = 0, iLv13 = 0, iLv14 = 0, iLv15 = 0;

  static constexpr int kTopLevel = 15;
  // Its value at a VIP level; levels that do not exist have that of the top one.
  int iLv(int level) const {
    const int values[] = {iLv0, iLv1, iLv2,  iLv3,  iLv4,  iLv5,  iLv6,  iLv7,
                          iLv8, iLv9, iLv10, iLv11, iLv12, iLv13, iLv14, iLv15};
    return values[level >= 0 && level < kTopLevel ? level : kTopLevel];
  }

  FIELDS(szDesc, iSite, iLv0, iLv1, iLv2, iLv3, iLv4, iLv5, iLv6, iLv7, iLv8, iLv9, iLv10, iLv11,
         iLv12, iLv13, iLv14, iLv15)
};

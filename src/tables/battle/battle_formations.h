// A point of a battle formation; iId is (iType - 1) x 9 + iPosition.
#pragma once

#include "tables/base/table.h"

struct BattleFormationsDT : NBaseSCDT {
  int iType = 0;  // the formation, from 1
  RowText szTypeName;
  int iPosition = 0;  // 1 to 9
  RowText szDescribe;
  int iActivePorpID = 0, iActivePorpCount = 0;  // goods that light it
  int iAttrID = 0, iAttrValue = 0;              // attribute it gives; 0 = none
  int iPropID = 0, iPropCount = 0;              // goods it gives; 0 = none
  int iRoleQuality = 0;                         // not 0 = the leader's quality rises
  int iDropID = 0;                              // award; 0 = none
  RowText szTypeIcon;

  FIELDS(iType, szTypeName, iPosition, szDescribe, iActivePorpID, iActivePorpCount, iAttrID,
         iAttrValue, iPropID, iPropCount, iRoleQuality, iDropID, szTypeIcon)
};

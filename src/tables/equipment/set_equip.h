// A suit of equipment and what wearing two, three or all four of its pieces gives.
#pragma once

#include "tables/base/table.h"

struct SetEquipDT : NBaseSCDT {
  RowText szName;
  int iEquipId1 = 0, iEquipId2 = 0, iEquipId3 = 0, iEquipId4 = 0;  // weapon, armour, helmet, belt
  int iTwoEquipProId = 0, iTwoPro = 0;
  int iThreeEquipProId = 0, iThreePro = 0;
  // These two values are in hundredths.
  int iFourEquipProId1 = 0, iFourPro1 = 0, iFourEquipProId2 = 0, iFourPro2 = 0;

  FIELDS(szName, iEquipId1, iEquipId2, iEquipId3, iEquipId4, iTwoEquipProId, iTwoPro,
         iThreeEquipProId, iThreePro, iFourEquipProId1, iFourPro1, iFourEquipProId2, iFourPro2)
};

class SetEquipSC : public TableOf<SetEquipDT> {
 public:
  // The suit that a piece of equipment belongs to, or null.
  const SetEquipDT* M_SetEquipSC(int iEquipId) const {
    return static_cast<const SetEquipDT*>(suits_.find(iEquipId));
  }
  void SaveItem(std::unique_ptr<NBaseSCDT> DataDT) override;
  void clear() override;

 private:
  RowIndex suits_;
};

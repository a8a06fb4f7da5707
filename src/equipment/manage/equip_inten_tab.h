// Strengthens a piece of equipment with silver, one level or five at once.
#pragma once

#include "equipment/manage/equip_manage.h"

class EquipIntenTab : public EquipTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;

 private:
  void Intensify_Butten();
  void Intensify_Butten5();
  void f_Strengthen(int levels);
  void InterSuc(int levelBefore);
};

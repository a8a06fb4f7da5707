// Refines a treasure with pills, and later with others of its kind.
#pragma once

#include "equipment/manage/treasure_manage.h"

class TreasureRefineTab : public TreasureTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;

 private:
  void Refine_BtnRefine();
  void OnRefined();
};

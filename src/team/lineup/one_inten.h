// Strengthens all equipment that a hero wears to one level, with one tap.
#pragma once

#include "equipment/equip_pool.h"
#include "team/team_places.h"
#include "ui/ui_framwork.h"

// A panel of the line-up page.
class OneInten : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Renew() override { f_Close(); }  // what it counted may be less now
  // For the hero at this place, unless he wears nothing.
  void f_Start(EM_FormationPos position);

 private:
  int costOf(int level) const;
  int highestFor(int money) const;
  std::vector<EquipPool::Ref> lowestFor(int money) const;
  void f_Strengthen();

  EM_FormationPos position_ = eFormationPos_Main;
  std::vector<EquipPool::Ref> pieces_;
  int lowest_ = 0;
  int whyNot_ = 0;  // text for who wants no more than that
};

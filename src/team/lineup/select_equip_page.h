// Offers the equipment or the treasures that a hero may wear at a place.
#pragma once

#include "team/lineup/gear_offers.h"
#include "team/lineup/picker_page.h"

// Hero and place are those that the player has chosen, as the team pool knows them.
class SelectEquipPage : public PickerPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void OnOffer(Node& row, const GearOffer& offer);
  void f_Choose(int64_t id);

  EM_FormationPos needReplaceCardPos_ = eFormationPos_Main;
  EM_EquipPart needReplacePos_ = eEquipPart_Weapon;
};

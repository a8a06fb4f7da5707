// Offers the heroes who may come to a place of the line-up, or of its reinforcements.
#pragma once

#include "team/lineup/card_offers.h"
#include "team/lineup/picker_page.h"

// The place is the one that the player has chosen, as the team pool knows it.
class SelectCardPage : public PickerPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void OnOffer(Node& row, const CardOffer& offer);
  void f_Choose(int64_t cardId);

  EM_FormationPos needReplacePos_ = eFormationPos_Main;
};

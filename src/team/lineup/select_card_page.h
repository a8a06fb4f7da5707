// Offers the heroes who may come to a place of the line-up, or of its reinforcements.
#pragma once

#include "team/lineup/card_offers.h"
#include "ui/ui_framwork.h"
#include "ui/ui_wrap_component.h"

// The place is the one that the player has chosen, as the team pool knows it.
class SelectCardPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnOffer(Node& row, const CardOffer& offer);
  void f_Choose(const CardOffer& offer);
  void OnPlaced();

  EM_FormationPos needReplacePos_ = eFormationPos_Main;
  UIWrapComponent rows_;
};

// A hero's artifact: ten steps to a stage, as far as the player's level allows.
#pragma once

#include "cards/property/card_tab.h"

struct ArtifactDT;

class ArtifactTab : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;

 private:
  void showCost(const ArtifactDT* next);
  void f_OnArtifactUpgradeClick();
  void f_Callback_ArtifactUpgrade(int levelBefore);
};

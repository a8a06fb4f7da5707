// Who a hero is: attributes, skills, fates, talents, and his story.
#pragma once

#include "cards/property/card_tab.h"

class IntroTab : public CardTab {
 public:
  void UpdateGUI() override;

 private:
  void showAttributes();
  void showSkills();
  void showFates();
  void showTalents();
};

// What binds a hero to others and to things, and where these can be found.
#pragma once

#include "cards/property/card_tab.h"

class FateTab : public CardTab {
 public:
  void UpdateGUI() override;

 private:
  // Somebody or something that a fate asks for.
  struct Partner {
    const CardFateDataDT* fate = nullptr;
    int id = 0;
  };
  void UpdateFateItem(Node& row, const Partner& partner);
};

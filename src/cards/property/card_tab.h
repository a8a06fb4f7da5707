// What the tabs of the hero page have in common.
#pragma once

#include "cards/property/card_property.h"

class CardTab : public DetailTab {
 protected:
  CardProperty& page() const { return *node().getAbove<CardProperty>(); }
  CardPoolDT& card() const { return *page().Card(); }
  // Red when nothing would be left.
  static std::string f_GetSilverCost(int cost);
  // Copies of the hero are spent. Where that would be one who fights, the player is asked first.
  void f_SpendCopies(int num, Callback<> spend) const;
};

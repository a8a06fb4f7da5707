// What the tabs of the hero page have in common.
#pragma once

#include "cards/property/card_property.h"
#include "playerdata/property_gain.h"

// UpdateGUI draws it: when the player comes to it, and after each of its requests.
class CardTab : public UIFramwork {
 public:
  // The player goes somewhere else, or another hero comes: what is still going on ends.
  virtual void f_Stop();
  bool f_IsBusy() const { return isBusy_; }

 protected:
  bool isBusy_ = false;  // nobody leaves meanwhile
  CardProperty& page() const { return *node().getAbove<CardProperty>(); }
  CardPoolDT& card() const { return *page().Card(); }
  // Red when nothing would be left.
  static std::string f_GetSilverCost(int cost);
  // Over the tab: what has succeeded, and what it has brought.
  static void f_TellGains(std::string what, std::vector<PropertyGain> gains);
};

// The handbook: all heroes of a camp by their quality, and which of them the player owns.
#pragma once

#include <set>

#include "tables/cards/card.h"
#include "ui/ui_framwork.h"

// Opened with a page, it is that one which waits while a hero is looked at, else the home page.
class CardShowPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  struct Group {
    int quality = 0;
    std::vector<const CardDT*> cards = {};
  };

  void f_ShowCamp(int camp);
  void OnGroup(Node& part, const Group& group);
  void OnCard(Node& cell, const CardDT* const& card);
  void f_LookAt(const CardDT& card);

  Handle<ccUIBase> baseUI_;
  std::set<int> owned_;  // kinds
};

// Breaks a hero through: pills, silver and copies of him make all his attributes grow.
#pragma once

#include "cards/property/card_tab.h"

struct CardEvolveDT;

class EvolveTab : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;

 private:
  void showAttributes(const CardEvolveDT* next);  // null at the top
  void showStep(const CardEvolveDT& next);
  void showCopies(int needed);
  void Card_Evolve();
  void f_Evolve();
  void EvolveSuc();
  void CreareEvolveSucTrip();
  void UI_HideSucceed();

  RoleProperty before_;
};

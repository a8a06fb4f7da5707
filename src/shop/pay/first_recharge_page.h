// A window for the next award for recharges, with a hero to win.
#pragma once

#include "tables/shop/first_recharge.h"
#include "ui/ui_framwork.h"

class FirstRechargePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  static const FirstRechargeDT* f_Next();  // null when all are taken
  void f_Take();
};

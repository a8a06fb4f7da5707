// The shop: heroes to recruit.
#pragma once

#include "ui/ui_framwork.h"

class ShopPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;
};

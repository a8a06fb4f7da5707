// All shops that sell for a money of their own, in one window.
#pragma once

#include "ui/ui_framwork.h"

class ShopStorePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;
};

// After ten minutes without a touch: a reminder of what the player could still do today.
#pragma once

#include "ui/ui_framwork.h"

class SleepTimePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;
};

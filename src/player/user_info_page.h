// The player himself: who he is and what comes back to him by the hour, and the settings.
#pragma once

#include "ui/ui_framwork.h"

class UserInfoPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void f_InitMessage() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void UpdateUI();
  void showLevel();
  void ChangeTimes();
};

// A message to the people who run the game.
#pragma once

#include "ui/ui_framwork.h"

class BugReportPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnBtnConfirmClick();
};

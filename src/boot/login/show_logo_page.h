// The first page: the logo, for a second. Who taps its corners in the right order gets a log.
#pragma once

#include "ui/ui_framwork.h"

class ShowLogoPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;

 private:
  void f_InuptShowLogPW(Node& corner, const Arg& digit);
  void goOn();

  std::string showLogPW_;  // what was tapped
  WaitId showing_ = 0;
};

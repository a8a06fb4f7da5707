// A player founds a legion of his own: its name, and its flag.
#pragma once

#include "ui/window_page.h"

class LegionCreatePage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_OnFlag(Node& flag, uint8_t icon);
  void f_SelectFlag(uint8_t icon);
  void f_CreateLegion();
  void f_Found(const std::string& name);

  uint8_t _iIconId = 0;
};

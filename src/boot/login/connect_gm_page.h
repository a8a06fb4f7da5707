// How to reach the people who run the game.
#pragma once

#include "ui/ui_framwork.h"

// Opened with the text to show.
class ConnectGMPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& text) override;
};

// Celebrates a new level: what has grown with it, what it opens, and what opens next.
#pragma once

#include "ui/ui_framwork.h"

class LevelUpPage : public UIFramwork {
 public:
  void f_InitMessage() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void showGrowth(const std::string& value, int before, int now);
  void showOpened();
  void OnBtnGoToPage();
};

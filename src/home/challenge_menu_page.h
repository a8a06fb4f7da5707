// The modes in which players fight each other, and those that last for weeks.
#pragma once

#include "ui/ui_framwork.h"

// Opened with a Battle2MenuProcessParam, it leads on to the mode that the fight belongs to.
class ChallengeMenuPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateReddotUI() override;
  void UpdateGUI() override;  // what is still locked
};

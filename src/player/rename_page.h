// Another name for the player, written or thrown by dice.
#pragma once

#include "ui/ui_framwork.h"

class RenamePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnBtnDiceClick();
  void OnGetRandomNameCallback(const Arg& name);
  void OnBtnConfirmClick();
  void OnRenameSucCallback();
};

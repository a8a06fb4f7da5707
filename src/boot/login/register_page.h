// Makes an account of the game's own.
#pragma once

#include "boot/login/login_attempt.h"
#include "ui/ui_framwork.h"

class RegisterPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnBtnRegisterClick();
  void OnRegisterCallback(const Arg& result);
  void showHint(const std::string& text);

  // What was typed at the last press of the button; saved only when the server reports success.
  SavedAccount wanted_;
  // The timer that clears the hint.
  int hintId_ = kNone;
};

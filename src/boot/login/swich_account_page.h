// Asks for the name and password of an account of the game's own, and logs in with them.
#pragma once

#include "boot/login/login_attempt.h"
#include "ui/ui_framwork.h"

class SwichAccountPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void onFrame() override;

 private:
  void OnBtnLoginClick();
  void OnBtnRegisterClick();
  void LoginGame_CallBack(const Arg& result);
  void OnTimeOutCallback();

  LoginAttempt attempt_;
  bool mIsEnter_ = false;  // a login is on its way, or has succeeded
};

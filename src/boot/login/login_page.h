// The page that players log in on: the chosen server, the way into the game, and what to agree to.
#pragma once

#include "boot/login/login_attempt.h"
#include "tables/game/server_infor.h"
#include "ui/ui_framwork.h"

class LoginPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  // With false somebody has logged in to the phone's store already.
  void UI_OPEN(const Arg& startsLogin) override;

 private:
  void f_LoginThroughSDK();
  void f_OnSDKLoginResult(const Arg& result);
  void f_ShowWaysIn(bool shown);
  void OnSeleceServerNameMsg(const Arg& server);
  void showServer(const ServerInforDT* server);

  void f_LoginGame();
  void Callback_Login(const Arg& result);
  void OnTimeOutCallback();
  void f_SwichAccount();
  void f_BtnQuickSwitchAccount();

  // A text that players agree to: the name of its box is also that of the setting.
  void addConsent(const char* box, const char* open, const char* yes, const char* no);
  void showConsent(Node& button, const Arg& box);
  void agree(Node& button, const Arg& box);
  void hideConsent(Node& button, const Arg& box);

  LoginAttempt attempt_;
};

// Who has no role yet chooses a hero and a name.
#pragma once

#include "net/conn/socket_states.h"
#include "ui/ui_framwork.h"

// Opened by the connection, with a LoginPage2SelCharacer.
class CreateRolePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& bridge) override;
  void f_Update() override;

 private:
  enum class EM_RoleType { Boy, Girl };
  void OnBtnRoleClick(Node& button, const Arg& type);
  void select(EM_RoleType type);
  void OnBtnDiceClick();
  void OnGetRandomNameCallback(const Arg& name);
  void onNoName(const Arg& result);
  void OnBeginGameClick();
  void OnSumitCallback(const Arg& result);
  void onStartGame();

  std::shared_ptr<LoginPage2SelCharacer> bridge_ = std::make_shared<LoginPage2SelCharacer>();
  EM_RoleType selectRoleType_ = EM_RoleType::Boy;
  float textFillValue_ = 0;  // how much of the words about the hero is written
};

// The battle between servers: the player and what he has reached, and the opponent who is found for
// him.
#pragma once

#include "pvp/crossserver/cross_server_battle_pool.h"
#include "ui/ui_framwork.h"

class CrossServerBattlePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  void UpdateGUI() override;

 private:
  void f_ShowSelf();
  void f_ShowEnemy();
  void f_OnMatchBtnClick();
  void f_OnBuyBtnClick();
  void f_OnMatchFailed(const Arg& code);
  void f_SetMatching(bool isMatching);
  Routine f_Match();

  bool isAsking_ = false;  // the server has not found anybody yet
  bool isMatching_ = false;
  WaitId matching_ = 0;
};

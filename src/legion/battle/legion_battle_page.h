// The battle of the player's legion: both cities with their gates, and how it stands.
#pragma once

#include "legion/battle/legion_battle_pool.h"
#include "ui/ui_framwork.h"

// Opened with the note of a fight that the player comes from, it leads him back to that gate.
class LegionBattlePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_LegionBattleInit(ccCallback then = {});
  void f_ShowCountdown();
  void f_ShowSignup();
  void f_OnSignupBtnClick();
  void f_OnSigupPanelClose();
  void f_ShowSide(bool isOwn);
  void f_OnBattleItemClick(int gate);
  void f_OpenGate(int gate);
  void f_ShowTable();

  bool isOwn_ = false;         // the city that is shown
  bool isSignupOpen_ = false;  // the board that lies above it
};

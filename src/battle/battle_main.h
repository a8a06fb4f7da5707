// The page over a fight: speed, pause and skip, the turn, what the heroes say, and the way on.
#pragma once

#include "ui/ui_framwork.h"

// The replay tells it of the fight by events, and hears of the player's wishes in the same way. It
// stands in the battle scene, above the field or, while a skill is shown, behind those who fight.
class BattleMain : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void f_InitMessage() override;

 private:
  void showPlace();

  // --- What the player wants ---
  void On_BattleSpeedBtn();
  void On_BattleSpeedBtn2();
  void On_BattlePauseBtn();
  void f_BattleFinishHandle();
  void DoSpeed();
  void goOnAt(int speed);
  void setPaused(bool paused);

  // --- What happens in the fight ---
  void f_BattleStart();
  void f_RoleBeforeDeath(const Arg& conditionParam);
  void On_UpdateTurns(const Arg& turn);
  void announce(const char* box, const char* label, const std::string& text);
  void SkillEffect(const Arg& isActive);

  // --- Its end ---
  void f_BattleFinish();
  void lookForResult();
  void showResult();
  void hideControls();

  int iSpeed_ = 1;      // chosen, and kept for the next fight
  int speedShown_ = 1;  // the same, or slow motion
  bool bIsPauses_ = false;
  bool isOver_ = false;
  double overSince_ = 0;
};

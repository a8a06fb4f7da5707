// Whom the player can attack for a treasure fragment: once, or several times at a stroke.
#pragma once

#include "net/messages/battle.h"
#include "ui/ui_framwork.h"

// Opened with the fragment.
class SelectOpponentPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void showVigor();
  void askForOpponents();
  void showOpponents();
  void UpdataRobotItem(Node& item, const SC_GrabTreasureInfoNode& robot);
  void OnBtnGrabClick(int robot);
  void OnBtnFiveGrabClick(int robot);

  int treasureFragID_ = 0;
};

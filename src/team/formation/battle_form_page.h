// The path of destiny: formations of nine points, which the player lights for all his heroes.
#pragma once

#include "tables/battle/battle_formations.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class BattleFormPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  // --- Formations ---
  void f_ShowCurrent();  // the one that is being lit
  void f_Choose(int formation);
  void OnFormation(Node& item, const int& formation);
  void showPoints();
  void showNextPoint(const BattleFormationsDT& point);
  void showWhole();  // what a formation gives of which all points are lit
  void f_ShowDescribe(int position);
  void f_ShowAddPro();

  // --- Lighting ---
  void f_Light();
  Routine f_LightSuc(const BattleFormationsDT& point);
  void f_TellGain(const BattleFormationsDT& point);
  void f_Leave();

  UIWrapComponent formations_;
  int formation_ = 1;                            // the one that is shown
  bool isLighting_ = false;                      // until the circle lies still again
  const BattleFormationsDT* shining_ = nullptr;  // its gain is still to be told
  WaitId hiding_ = 0;
};

// The offering of the day: the player chooses one of three, and the chests fill for all members.
#pragma once

#include "ui/ui_framwork.h"

struct LegionSacrificeDT;

class LegionSacrifice : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_ShowProgress();
  void f_ShowKind(int kind);
  void f_OnSacrificeSelectBtn(int kind);
  void f_Offer();
  void f_ShowBox(int box);
  void f_TakeBox(int box);

  int curSacrificeType = 1;  // the kind that he would offer
  int shownNpc_ = 0;         // who stands beside it
};

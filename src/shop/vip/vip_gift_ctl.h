// The gift of the player's VIP level, with that of the next one to look forward to.
#pragma once

#include "ui/tabs/award_steps.h"
#include "ui/ui_framwork.h"

class VipGiftCtl : public SubPanelBase {
 public:
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, Steps, Level, Exp)

 private:
  void f_Show();
  void f_OnStep(const AwardStep& step);

  Handle<AwardSteps> Steps;
  Handle<Label> Level;
  Handle<Slider> Exp;
};

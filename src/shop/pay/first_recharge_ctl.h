// Awards for all that the player has ever paid.
#pragma once

#include "ui/tabs/award_steps.h"
#include "ui/ui_framwork.h"

class FirstRechargeCtl : public SubPanelBase {
 public:
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, Steps, TotalNum)

 private:
  void f_Show();
  void f_OnStep(const AwardStep& step);

  Handle<AwardSteps> Steps;
  Handle<Label> TotalNum;
};

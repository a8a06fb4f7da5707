// The sign for those who recharge: four awards for each day on which they do.
#pragma once

#include "engine/ui/label.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

class ActGrandSignCtl : public DataTab {
 public:
  ActGrandSignCtl();

  FIELDS_AFTER(DataTab, Steps, UpdateTime)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnStep(const AwardStep& day);

  Handle<AwardSteps> Steps;
  Handle<Label> UpdateTime;
};

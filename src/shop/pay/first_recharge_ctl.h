// Awards for all that the player has ever paid.
#pragma once

#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

class FirstRechargeCtl : public DataTab {
 public:
  FirstRechargeCtl();

  FIELDS_AFTER(DataTab, Steps, TotalNum)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void f_OnStep(const AwardStep& step);

  Handle<AwardSteps> Steps;
  Handle<Label> TotalNum;
};

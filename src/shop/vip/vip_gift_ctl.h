// The gift of the player's VIP level, with that of the next one to look forward to.
#pragma once

#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

class VipGiftCtl : public DataTab {
 public:
  VipGiftCtl();

  FIELDS_AFTER(DataTab, Steps, Level, Exp)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void f_OnStep(const AwardStep& step);

  Handle<AwardSteps> Steps;
  Handle<Label> Level;
  Handle<Slider> Exp;
};

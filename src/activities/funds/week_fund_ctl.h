// The fund of a week: what it brings on its seven days, and the way to buy it.
#pragma once

#include "engine/ui/label.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

class WeekFundCtl : public DataTab {
 public:
  WeekFundCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, Steps, AwardParent, BtnReCharge, RechargeText, UILableEndTime)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void drawDays(const struct WeekFundDT& fund);

  Handle<AwardSteps> Steps;
  Handle<Node> AwardParent, BtnReCharge;
  Handle<Label> RechargeText;
  Handle<Node> UILableEndTime;
};

// Ingots for coming back, day by day.
#pragma once

#include "engine/ui/label.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

// Shows the awards as steps, along with the VIP level: f_Ask loads, f_Draw fills the fields, and a
// click on a step reaches OnGetClick.
class TenSyceeCtl : public DataTab {
 public:
  TenSyceeCtl();

  FIELDS_AFTER(DataTab, Steps, LabelVip, Exp)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnGetClick(const AwardStep& award);

  Handle<AwardSteps> Steps;
  Handle<Label> LabelVip;
  Handle<Slider> Exp;
};

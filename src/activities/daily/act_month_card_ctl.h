// The two month cards: ingots every day for a recharge.
#pragma once

#include "ui/tabs/data_tab.h"

class ActMonthCardCtl : public DataTab {
 public:
  ActMonthCardCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, First, Second)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;

  Handle<Node> First, Second;
};

// The banquet: energy at noon and in the evening, and when the next one begins.
#pragma once

#include "engine/ui/touch.h"
#include "ui/tabs/data_tab.h"

class ActBanQuetCtl : public DataTab {
 public:
  ActBanQuetCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, m_BtnEat, m_TimeLeft, Noon, Night)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnBtnEatClick();

  Handle<Button> m_BtnEat;
  Handle<Node> m_TimeLeft;
  Handle<Node> Noon, Night;  // the two meals
};

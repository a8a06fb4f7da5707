// A board of ten houses; each step takes points and brings something.
#pragma once

#include "ui/tabs/data_tab.h"

class StepBoard : public DataTab {
 public:
  StepBoard();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, House, Dog, Score, StepBtn)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void Step();

  Handle<Node> House;  // its children are the houses
  Handle<Node> Dog;    // stands on one of them
  Handle<Label> Score;
  Handle<Node> StepBtn;
};

// A board of ten houses; each step takes points and brings something.
#pragma once

#include "ui/ui_framwork.h"

class StepBoard : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, House, Dog, Score, StepBtn)

 private:
  void UpdateMain();
  void Step();

  Handle<Node> House;  // its children are the houses
  Handle<Node> Dog;    // stands on one of them
  Handle<Label> Score;
  Handle<Node> StepBtn;
};

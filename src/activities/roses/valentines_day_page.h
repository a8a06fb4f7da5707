// Roses for one of four ladies, and what comes back for them.
#pragma once

#include "ui/ui_framwork.h"

class ValentinesDayPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void drawLadies();
  void drawBoxes();
  void _RoleBtn(int lady);
  void _PresentBtn(int roses);
  void _BoxBtn(int box);

  int _SelectRole = 0;
};

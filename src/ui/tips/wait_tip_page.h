// Keeps touches away while the server works, and says so when it takes long or cannot be reached.
#pragma once

#include "ui/ui_framwork.h"

// Opened with true, it says so at once. See UITool::f_OpenOrCloseWaitTip
class WaitTipPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void f_Update() override;

 private:
  void showItem(bool show);

  int delayEventId_ = kNone;
};

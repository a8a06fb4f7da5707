// What the chest behind a chapter of the tower holds for 3, 6 and 9 stars.
#pragma once

#include "ui/ui_framwork.h"

// Opened with the RunningManPoolDT of the chapter.
class RunningManAwardPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};

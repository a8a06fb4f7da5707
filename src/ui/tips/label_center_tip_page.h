// One short text in the middle of the screen, gone in a moment.
#pragma once

#include "ui/ui_framwork.h"

// While one text is shown, others are passed over.
class LabelCenterTipPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  bool isShowing_ = false;
};

// Keeps touches away while a payment is confirmed.
#pragma once

#include "ui/ui_framwork.h"

struct PccaccyMaskParams {
  static constexpr const char* kPage = "PayMaskPage";
  std::string showTip{};
  float showTime = 0;  // seconds; 0 = until somebody closes it
};

class PccaccyMaskPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  WaitId closing_ = 0;
};

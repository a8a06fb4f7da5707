// Collects what all heroes who are back have brought.
#pragma once

#include "challenges/patrol/patrol_pool.h"
#include "ui/window_page.h"

class PatrolAwardOnekeyPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_BtnGetAward();

  std::vector<int> lands_;
  AwardList totalAwardList_;
};

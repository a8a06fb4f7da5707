// What waits for the player in the award centre: a reward a row, taken one by one.
#pragma once

#include "playerdata/award_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class AwardCentrePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Award = AwardPool::Ref;

  void UpdateAwardItem(Node& row, const Award& award);
  void Award_Get(const Award& award);
  void GetSuc(const Award& award);
  void GetFaill();
  void closeWhenEmpty();

  UIWrapComponent rows_;
};

// Awards that float up and fade, one after the other: what a stage or a task has brought.
#pragma once

#include "engine/ui/label.h"
#include "ui/tips/floating_tip.h"
#include "ui/windows/params.h"

class AwardTipItem : public FloatingTip {
 public:
  void f_Show(const std::string& title, const AwardList& awards);

  FIELDS_AFTER(FloatingTip, mTitleLabel_, mAwardItemGrid_)

 private:
  Handle<Label> mTitleLabel_;
  Handle<Node> mAwardItemGrid_;
};

class AwardTipPage : public FloatingTipPage<AwardTipItem> {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void f_ShowNow(const std::string& title, const AwardList& awards);

  double lastShowTime_ = -1;
  int waiting_ = 0;
};

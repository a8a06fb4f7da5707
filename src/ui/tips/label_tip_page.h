// Short texts that pop up, rise and fade; several can be there at once.
#pragma once

#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

// One text; it is used again when it has faded.
class LabelTipItem : public Component {
 public:
  void f_Show(const std::string& content);
  void f_Rise();  // makes room for a newer one
  bool isInUse() const { return node().active(); }
  const std::string& content() const { return text_->text(); }
  double showTime() const { return showTime_; }

  FIELDS(text_)

 private:
  Handle<Label> text_;
  double showTime_ = 0;
};

// ccUIManage::f_Open("LabelTipPage", "银币不足"), or UITool::Ui_Trip
class LabelTipPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  std::vector<Handle<LabelTipItem>> items_;
};

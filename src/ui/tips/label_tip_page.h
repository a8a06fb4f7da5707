// Short texts that pop up, rise and fade; several can be there at once.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/tips/floating_tip.h"

class LabelTipItem : public FloatingTip {
 public:
  const std::string& content() const { return text_->text(); }
  void content(const std::string& content);  // a long one stays longer

  FIELDS_AFTER(FloatingTip, text_, frame_)

 private:
  Handle<Label> text_;
  Handle<Sprite> frame_;
};

// ccUIManage::f_Open("LabelTipPage", "银币不足"), or UITool::Ui_Trip
class LabelTipPage : public FloatingTipPage<LabelTipItem> {
 public:
  void UI_OPEN(const Arg& data) override;
};

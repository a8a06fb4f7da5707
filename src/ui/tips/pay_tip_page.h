// Tells the player that he would have to recharge, and leads there.
#pragma once

#include "ui/ui_framwork.h"

// ccUIManage::f_Open("PayTipPage", "元宝不足，是否前往充值？"), or UITool::f_IsEnough
class PccaccyTipPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& text) override;
};

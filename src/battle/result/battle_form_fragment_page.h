// A piece of a battle formation lies behind the last stage of each chapter.
#pragma once

#include "battle/battle_finish_param.h"
#include "ui/ui_framwork.h"

class BattleFormFragmentPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_MaskClose();

  std::shared_ptr<BattleFormFragmentParam> param_;
};

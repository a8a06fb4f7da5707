// How a fight has ended: stars, silver and experience, and what was found.
#pragma once

#include "battle/battle_finish_param.h"
#include "battle/result/fight_result_page.h"

class BattleFinishPage : public FightResultPage {
 public:
  BattleFinishPage()
      : FightResultPage({.win = "WinPage", .lose = "LosePage", .mask = "MaskClose"}) {}
  void UI_OPEN(const Arg& data) override;

 protected:
  void f_Return() override;

 private:
  void showPay(const BattleFinishParam& result);

  bool needShowFirstWin_ = false;
};

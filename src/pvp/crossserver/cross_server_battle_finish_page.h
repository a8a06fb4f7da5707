// How a fight against somebody of another server has ended.
#pragma once

#include "battle/result/fight_result_page.h"

class CrossServerBattleFinishPage : public FightResultPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

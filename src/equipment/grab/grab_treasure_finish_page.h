// How a fight for a treasure fragment has ended. Behind a won one lies an award to turn up.
#pragma once

#include "battle/result/battle_finish_page.h"

class GrabTreasureFinishPage : public BattleFinishPage {
 public:
  void UI_OPEN(const Arg& data) override;

 protected:
  void f_Return() override;
};

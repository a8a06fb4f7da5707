// How a fight for a land has ended, and the thanks for a riot that was calmed.
#pragma once

#include "battle/result/fight_result_page.h"

class PatrolBattleFinishPage : public FightResultPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

class PatrolPacifyAwardPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
};

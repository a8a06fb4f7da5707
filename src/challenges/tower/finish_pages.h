// How the fights of the tower have ended: those for stars, and those of the elite stages.
#pragma once

#include "battle/result/fight_result_page.h"

class RunningManBattleFinishPage : public FightResultPage {
 public:
  RunningManBattleFinishPage() : FightResultPage({.mask = "MaskClose", .loopsDefeat = true}) {}
  void UI_OPEN(const Arg& data) override;
};

class RunningManEliteFinishPage : public FightResultPage {
 public:
  RunningManEliteFinishPage() : FightResultPage({.mask = "MaskClose"}) {}
  void UI_OPEN(const Arg& data) override;
};

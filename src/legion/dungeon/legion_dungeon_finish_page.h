// What an attack in the legion's dungeon has brought.
#pragma once

#include "battle/result/fight_result_page.h"

class LegionDungeonFinishPage : public FightResultPage {
 public:
  LegionDungeonFinishPage()
      : FightResultPage({.win = "EffectParent",
                         .lose = "LoseHead",
                         .mask = "BackBtn",
                         .title = "EffectParent"}) {}
  void UI_OPEN(const Arg& data) override;
};

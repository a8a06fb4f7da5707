// Before and after a fight against rebels: the player hears whom he has found, and what he has
// done.
#pragma once

#include "battle/result/fight_result_page.h"

// Opened after a fight or sweep in the dungeon.
class RebelAymyTriggen : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  // When there is one of whom the player has not been told.
  static void f_TellOfRebel();

 private:
  void GotoRebelArmy();
};

class RebelArmyFinish : public FightResultPage {
 public:
  RebelArmyFinish()
      : FightResultPage({.win = "EffectParent",
                         .lose = "LoseHead",
                         .mask = "Bg",
                         .title = "EffectParent",
                         .loopsDefeat = true}) {}
  void UI_OPEN(const Arg& data) override;
};

// Where the heroes of the card battle stand, and how a fight of theirs has ended.
#pragma once

#include "battle/result/fight_result_page.h"

// The player drags them from place to place. The server is told when he leaves.
class CardBattleClothPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_OnBtnCloseClick();
  void f_OnSaved(const Arg& result);
};

class CardBattleFinishPage : public FightResultPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

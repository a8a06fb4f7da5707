// What fights in the arena have brought: one that was seen, and a sweep of five.
#pragma once

#include "battle/result/fight_result_page.h"

// Behind a won fight lies an award to turn up.
class ArenaFinishPage : public FightResultPage {
 public:
  ArenaFinishPage() : FightResultPage({.mask = "MaskClose", .loopsDefeat = true}) {}
  void UI_OPEN(const Arg& data) override;

 protected:
  void f_Return() override;

 private:
  void f_ShowRank(int oldRank, int curRank);
  void f_ShowCards();
};

class ArenaSweepPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;

 private:
  Routine f_ShowResults();

  WaitId showing_ = 0;
};

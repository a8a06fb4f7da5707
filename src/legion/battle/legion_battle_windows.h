// Who fights whom in the battle of the legions, what it brings, and how an attack has ended.
#pragma once

#include "battle/result/fight_result_page.h"
#include "legion/battle/legion_battle_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

class LegionBattleListPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_UpdateRow(Node& row, const LegionBattleTableNode& pair);

  UIWrapComponent rows_;
};

class LegionBattleAwardPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_UpdateRow(Node& row, const int& index);

  UIWrapComponent rows_;
};

class LegionBattleFinishPage : public FightResultPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

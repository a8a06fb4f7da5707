// The rankings of legions: by their levels, and by how far they have come in their dungeon.
#pragma once

#include "legion/legion_rank_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

class LegionRankPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_Show(bool isDungeon);
  void f_UpdateByInfo(Node& row, const LegionRankPoolDT& rank);

  bool isDungeon_ = false;
  UIWrapComponent ranks_;
};

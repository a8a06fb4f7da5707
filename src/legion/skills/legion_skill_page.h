// The skills of the legion: how far the player has learned each, and how far he may.
#pragma once

#include "legion/legion_skill_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

class LegionSkillPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Ref = LegionSkillPool::Ref;

  void f_UpdateByInfo(Node& row, const Ref& skill);
  void f_ShowDetails(const LegionSkillPoolDT& skill);
  void f_Open(const LegionSkillPoolDT& skill);  // for the legion, or further
  void f_Learn(const LegionSkillPoolDT& skill);

  UIWrapComponent skills_;
};

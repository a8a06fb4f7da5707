// Who wants to join the legion: its chief and his deputies let them in, or do not.
#pragma once

#include "legion/legion_player_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class LegionApplicantPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Ref = LegionPlayerPool::Ref;

  void f_Close();
  void f_UpdateByInfo(Node& row, const Ref& applicant);
  void f_Respond(int64_t userId, bool isAccept);

  UIWrapComponent applicants_;
};

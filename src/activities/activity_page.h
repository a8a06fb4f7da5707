// The activities: a button for each at the side, and beside them what the chosen one offers.
#pragma once

#include "ui/ui_framwork.h"

// As tables and other pages number them.
enum class EM_ActivityType {
  ExchangeCode = 14,
};

struct Activity;

// Opened with a type, or without one at the first.
class ActivityPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnShowActBtnItem(Node& button, const Activity& activity);
  void OnActBtnClick(const Activity& activity);
  Handle<SubPanelBase> f_LoadViewContent(const Activity& activity);

  std::map<EM_ActivityType, Handle<SubPanelBase>> contents_;  // made when they are first chosen
  EM_ActivityType shown_{};
};

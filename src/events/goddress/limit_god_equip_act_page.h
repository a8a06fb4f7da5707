// The hunt for a piece of the gods.
#pragma once

#include "events/goddress/god_dress_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// Draws what GodDressPool holds; the page itself keeps just the event and the list of award bands.
class LimitGodEquipActPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  bool f_FindEvent();
  void showTimes();
  void showRanking();
  void f_Buy(bool isTen);
  void f_GetBox(int index);

  // A row of the tables, not owned; null when f_FindEvent found no event.
  const GodDressDT* event_ = nullptr;
  UIWrapComponent bands_;
};

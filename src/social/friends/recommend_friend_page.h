// Players who might become friends.
#pragma once

#include "playerdata/general_player_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// Keeps no player data of its own: rows_ shows a list fetched from the friend pool at each
// UpdateGUI, and showWait alone updates the refresh buttons between.
class RecommendFriendPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void refresh(bool force);
  void showWait();
  void f_UpdateRecommendItem(Node& row, const GeneralPlayerPool::Ref& player);
  void f_RecommendItemApplyBtn(const GeneralPlayerPool::Ref& player);

  UIWrapComponent rows_;
};

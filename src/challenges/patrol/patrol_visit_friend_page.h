// The player's friends, and how their lands are doing.
#pragma once

#include "challenges/patrol/patrol_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

struct PatrolVisitFriendParam {
  static constexpr const char* kPage = "PatrolVisitFriendPage";
  int64_t curUserId = 0;           // whose lands the player sees now
  Callback<int64_t> onVisit = {};  // the lands of this friend are known
};

class PatrolVisitFriendPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_OnFriend(Node& row, const PatrolFriendInfoPoolDT& one);
  void f_Visit(int64_t friendId);

  std::shared_ptr<PatrolVisitFriendParam> param_;
  UIWrapComponent friends_;
};

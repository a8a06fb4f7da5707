// The player's friends, their gifts of vigour, those who want to be friends, and those whom he does
// not want to hear.
#pragma once

#include "social/friends/friend_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class FriendPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;
  void UpdateGUI() override;

 private:
  using Player = GeneralPlayerPool::Ref;

  void f_UpdateByType(EM_FriendListType type);
  void f_UpdateItem(Node& row, const Player& player);
  void f_NullDataBtnHandle();

  void f_SendVigor(int64_t friendId);
  void f_RecvVigor(int64_t friendId);  // 0 = all
  void f_Disblacklist(int64_t playerId);
  void f_Reply(int64_t playerId, bool accept);
  void f_OnekeyAgreeBtn();

  EM_FriendListType mCurPageType_ = EM_FriendListType::Friend;
  UIWrapComponent rows_;
};

// Another player: who he is, and what one can do about him. Opened with his record.
#pragma once

#include "playerdata/general_player_pool.h"
#include "ui/ui_framwork.h"

class LookPlayerInfoPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_DeleteFriendBtnHandle();
  void f_SureDeleteFriend();
  void f_AddFriendBtnHandle();
  void f_AddFriendFail(const Arg& code);
  void f_BlacklistBtnHandle();
  void f_SureBlacklist();
  void f_LookFormationBtnHandle();
  void f_PrivateChatBtnHandle();

  // Why something cannot be done, with his name.
  struct Hindrance {
    bool isThere;
    const char* text;
  };
  // Tells the first that is there.
  bool isHindered(std::initializer_list<Hindrance> hindrances) const;
  void askWhether(const char* question, void (LookPlayerInfoPage::*act)());
  // For a request that ends the visit: closes the page with a tip, or tells the code.
  SocketCallbackDT thenLeave(const char* done, const char* failed);
  void leave(const char* tip);

  GeneralPlayerPool::Ref mData_;
};

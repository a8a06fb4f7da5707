// Asks somebody to be a friend, by his name.
#pragma once

#include "ui/ui_framwork.h"

class AddFriendPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_AddFriendSure();
  void tell(int result);

  std::string mLastInputValue_;  // who has been asked last
  int mLastResult_ = 0;          // and what came of it
};

// Shows how far the start of the client is, and leads on to the login.
#pragma once

#include "ui/ui_framwork.h"

class ResLoadPage : public UIFramwork {
 public:
  void f_InitMessage() override;
  // With true it shows the download of assets, otherwise a bar that moves on by itself.
  void UI_OPEN(const Arg& download) override;
  void f_Update() override;

 private:
  void showProgress(const Arg& files);  // "left;total"
  void showText(const Arg& text);
  void fetchNotice();

  bool isNeedDownLoadRes_ = false;
  bool isChangePage_ = false;
  bool isShowNotice_ = false;
};

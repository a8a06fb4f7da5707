// Sends players to the newer installer that they need.
#pragma once

#include "ui/ui_framwork.h"

class DownLoadNewApk : public UIFramwork {
 public:
  void f_CustomAwake() override;

 private:
  void OnBtnOpenUrl();
};

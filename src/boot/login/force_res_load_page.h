// Shows how far the unpacking of assets is. While it is open, the main scene has to wait.
#pragma once

#include "ui/ui_framwork.h"

class ForceResLoadPage : public UIFramwork {
 public:
  void f_CustomAwake() override;

 private:
  void On_ResProgressEvent(const Arg& leftAndTotal);
};

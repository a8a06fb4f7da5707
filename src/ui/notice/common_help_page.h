// Explains something: a long text in a window.
#pragma once

#include "ui/ui_framwork.h"

// ccUIManage::f_Open("CommonHelpPage", CommonTools::f_GetTransLanguage(2001))
class CommonHelpPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};

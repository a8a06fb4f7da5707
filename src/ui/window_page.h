// A page that is a window: it closes with its button, and with a tap beside it.
#pragma once

#include "ui/ui_framwork.h"

//   <include path="UI/Common/Window" param:title="..." param:mask="CloseMask"> ... </include>
class WindowPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
};

// A button for each window that all features share, which opens it with something to show:
// tests/flows/gallery/windows.flow takes their pictures.
#pragma once

#include "ui/ui_framwork.h"

class WindowGallery : public UIFramwork {
 public:
  void f_CustomAwake() override;
};

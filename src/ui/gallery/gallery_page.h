// What the painters draw, to look at: tests/flows/gallery/painters.flow
#pragma once

#include "ui/ui_framwork.h"

class GalleryPage : public UIFramwork {
 public:
  void f_CustomAwake() override;

 private:
  void drawThings();
  void drawHeroes();
  void drawMarks();
};

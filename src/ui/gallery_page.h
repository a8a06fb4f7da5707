// What the painters draw and which windows all features share, to look at: tests/flows/gallery.flow
#pragma once

#include "ui/ui_framwork.h"

class GalleryPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void onStart() override;

 private:
  void openWays();
  void drawThings();
  void drawHeroes();
  void drawMarks();
};

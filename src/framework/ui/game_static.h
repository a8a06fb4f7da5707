// Shows how fast the game runs and how much it draws, in the corner of the screen.
#pragma once

#include "engine/ui/label.h"
#include "framework/engine.h"

// Every widget counts as a rectangle of two triangles; those of figures are counted apart.
class ccGameStatic : public Component {
 public:
  float updateInterval = 0.3F;  // seconds between two counts
  bool isFpsShown = true;
  bool isPaticleCountShown = false;
  bool isVerticesShown = false;
  bool isTrianglesShown = false;
  bool isMeshesShown = false;
  FIELDS(updateInterval, isFpsShown, isPaticleCountShown, isVerticesShown, isTrianglesShown,
         isMeshesShown)

  const std::string& text() const { return label_->text(); }

  void onCreate() override;
  void onShow() override { countdown_ = updateInterval; }
  void onFrame() override;

 private:
  std::string count() const;

  Handle<Label> label_;
  double countdown_ = 0;
  double rates_ = 0;  // the sum of the frame rates since the last count
  int frames_ = 0;
};

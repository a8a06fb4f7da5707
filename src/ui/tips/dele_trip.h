// Hides its object a while after it was shown.
#pragma once

#include "engine/scene/node.h"
#include "framework/engine.h"

class DeleTrip : public Component {
 public:
  void onShow() override {
    cancelWaits();
    after(Time, {this, [this] { node().active(false); }});
  }

  float Time = 1;  // seconds
  FIELDS(Time)
};

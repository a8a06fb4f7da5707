// The strip of UI/Common/TapHint: not there when it has nothing to say.
#pragma once

#include "engine/ui/label.h"
#include "framework/engine.h"

class TapHint : public Component {
 public:
  void onCreate() override {
    if (node().getBelow<Label>()->text().empty()) node().active(false);
  }
};

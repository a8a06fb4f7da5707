// How long something rests that has failed before it is tried again: longer each time.
#pragma once

#include <algorithm>

#include "engine/app/app.h"
#include "framework/engine.h"

class Pause {
 public:
  void begin() {
    until_ = App::get().clock().realTime() + seconds_;
    seconds_ = std::min(seconds_ * 2, kLongest);
  }
  bool isOver() const { return App::get().clock().realTime() >= until_; }

 private:
  static constexpr double kFirst = 0.5, kLongest = 60;

  double seconds_ = kFirst, until_ = 0;
};

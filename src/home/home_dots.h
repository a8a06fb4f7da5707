// The red dots of the home page: which button shows what waits, and what is counted for them.
#pragma once

#include "engine/scene/component.h"
#include "framework/engine.h"

struct HomeDot;

// Lies on the Panel of the home page. The two tables in home_dots.cpp tell what it shows and asks.
class HomeDots : public Component {
 public:
  void onStart() override;
  void onShow() override;  // has everything counted anew

 private:
  void show(const HomeDot& dot) const;
};

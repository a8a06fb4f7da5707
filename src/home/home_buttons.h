// What the buttons of the home page open, and when they are there.
#pragma once

#include "engine/scene/component.h"
#include "framework/engine.h"

class MainMenu;

// Lies on the Panel of the home page. Each button is a row of the table in home_buttons.cpp.
class HomeButtons : public Component {
 public:
  void onStart() override;
  void onShow() override;

 private:
  MainMenu& page() const;
  void open(const struct HomeButton& button) const;
  void showEvents();
};

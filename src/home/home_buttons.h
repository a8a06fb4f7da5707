// What the buttons of the home page open, and when they are there.
#pragma once

#include <string_view>

#include "engine/scene/component.h"
#include "framework/engine.h"

class MainMenu;

// Lies on the Panel of the home page. Each button is a row of the table in home_buttons.cpp.
class HomeButtons : public Component {
 public:
  void onStart() override;
  void onShow() override;
  // Whether a touch leads somewhere, for a player of this level and in this client.
  static bool f_IsOpen(std::string_view button);

 private:
  MainMenu& page() const;
  void open(const struct HomeButton& button) const;
  void showEvents();
  void greet();
};

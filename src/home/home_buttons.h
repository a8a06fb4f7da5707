// What the buttons of the home page open, and when they are there.
#pragma once

#include <span>
#include <string_view>

#include "engine/scene/component.h"
#include "framework/engine.h"

class MainMenu;

struct HomeButton {
  // What a touch does beside opening the page.
  enum Step {
    Hold = 1,   // the home page gives way to one that fills the screen
    Menus = 2,  // those that are unfolded are folded up
  };

  const char* name;
  const char* page;
  int steps = 0;
  int tab = kNone;
  // Of those that come and go; the others are always there.
  bool (*isThere)() = nullptr;
};

std::span<const HomeButton> homeButtons();  // assembly/home_page.cpp has them

// Lies on the Panel of the home page. Each button is a row of homeButtons().
class HomeButtons : public Component {
 public:
  void onStart() override;
  void onShow() override;
  // Whether a touch leads somewhere, for a player of this level and in this client.
  static bool f_IsOpen(std::string_view button);

 private:
  MainMenu& page() const;
  void open(const HomeButton& button) const;
  void showEvents();
  void greet();
};

// The window on the player's screen: whether there is one, and that all of it can be seen.
#pragma once

struct SDL_Window;

namespace engine {

class AppWindow {
 public:
  // Finds the one that has just been opened, and moves it with its title bar into what the screen
  // leaves for windows. One that is too large shrinks.
  static AppWindow opened();

  bool isShown() const;  // on a screen that somebody can look at
  bool isMinimised() const;

 private:
  void fitScreen();

  SDL_Window* window_ = nullptr;
};

}  // namespace engine

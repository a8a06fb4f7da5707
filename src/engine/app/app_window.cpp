/*
 * Finds the window that SDL has opened and fits it, frame included, into the usable part of its
 * display. Without a window the handle stays null, and both questions answer false.
 */
#include "engine/app/app_window.h"

#include <SDL.h>

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

constexpr int kUsualTitleBar = 40;  // where the system does not tell

}  // namespace

AppWindow AppWindow::opened() {
  AppWindow found;
  SDL_PumpEvents();  // brings the size of its frame too
  SDL_Event event;
  // Peeking leaves the event in the queue, where App::turn still finds it.
  if (SDL_PeepEvents(&event, 1, SDL_PEEKEVENT, SDL_WINDOWEVENT, SDL_WINDOWEVENT) > 0)
    found.window_ = SDL_GetWindowFromID(event.window.windowID);
  if (found.isShown()) found.fitScreen();
  return found;
}

bool AppWindow::isShown() const {
  // Where there is no screen, windows open in memory.
  const std::string_view driver = window_ ? SDL_GetCurrentVideoDriver() : "";
  return window_ && driver != "offscreen" && driver != "dummy";
}

bool AppWindow::isMinimised() const {
  return window_ && (SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED);
}

void AppWindow::fitScreen() {
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window_), &room) != 0) return;
  int top = 0, left = 0, bottom = 0, right = 0;  // of its frame
  if (SDL_GetWindowBordersSize(window_, &top, &left, &bottom, &right) != 0) top = kUsualTitleBar;
  room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};

  int width = 0, height = 0;
  SDL_GetWindowSize(window_, &width, &height);
  // The 1.0 keeps small windows from growing, and one scale for both sides keeps the shape. A
  // 1920x1080 window with room for 1440x900 gets min(1, 0.75, 0.83) = 0.75 and becomes 1440x810,
  // centred with 45 above and below.
  const double scale = std::min({1.0, 1.0 * room.w / width, 1.0 * room.h / height});
  width = static_cast<int>(width * scale);
  height = static_cast<int>(height * scale);
  SDL_SetWindowSize(window_, width, height);
  SDL_SetWindowPosition(window_, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
}

}  // namespace engine

// Plays a flow from its start to its end, with the local server and with everything that flows can
// say.
#pragma once

#include <chrono>
#include <filesystem>
#include <functional>

#include "engine/app/app.h"

namespace server {

struct Play {
  engine::AppOptions app;
  std::filesystem::path shots;  // empty = no pictures are saved
  bool watched = false;
  // What the program does when it starts; a flow may have it start several times.
  std::function<void(engine::App&)> start;
  std::function<void(std::chrono::nanoseconds)> onFrame;  // as that of a flow
  std::filesystem::path players{};  // who is known to the server already; empty = nobody
};

// True when every step held.
bool playFlow(const std::filesystem::path& file, Play play);

}  // namespace server

// How sprites look that have no picture. The engine does not know: the application paints them by
// their names.
#pragma once

#include <string_view>

#include "engine/core/vec.h"

namespace engine {

class Brush;

struct Looks {
  // What is written on it; empty when the player reads nothing there.
  std::string_view (*text)(std::string_view sprite) = [](std::string_view) {
    return std::string_view();
  };
  // Over the whole area of the brush, with that text in the characters of the player; several
  // threads paint at once. False when the name means nothing; then nothing is painted.
  bool (*paint)(Brush& brush, std::string_view sprite, std::string_view text) =
      [](Brush&, std::string_view, std::string_view) { return false; };
  // Of such a sprite by itself; 0 0 when the name means nothing.
  Vec2 (*size)(std::string_view sprite) = [](std::string_view) { return Vec2{}; };
  // Those that templates call by name; null for any other name.
  const Color* (*color)(std::string_view name) = [](std::string_view) -> const Color* {
    return nullptr;
  };
  Color ground{};  // behind everything

  // Those in use. They are set before anything is drawn.
  static Looks& get();
};

}  // namespace engine

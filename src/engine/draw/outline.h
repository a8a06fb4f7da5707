// Which pixels a shape with corners covers, and how much of each. FreeType works it out, as it does
// for characters.
#pragma once

#include <SDL.h>
#include <ft2build.h>
#include FT_OUTLINE_H

#include <span>

#include "engine/core/vec.h"

namespace engine {

// In 64ths of a pixel.
using Corner = FT_Vector;
inline Corner cornerAt(Vec2 pixel) {
  constexpr float kParts = 64;
  return {static_cast<FT_Pos>(pixel.x * kParts), static_cast<FT_Pos>(pixel.y * kParts)};
}

void rasterise(std::span<const Corner> outline, const SDL_Rect& area, FT_SpanFunc run, void* user);

// Calls run(x, y, count, cover) for pixels side by side that are covered alike; 255 is all of them.
// Several threads may do so at once.
template <class Run>
void eachRun(std::span<const Corner> outline, const SDL_Rect& area, const Run& run) {
  const auto each = [](int y, int count, const FT_Span* spans, void* user) {
    for (const FT_Span& span : std::span(spans, static_cast<std::size_t>(count)))
      (*static_cast<const Run*>(user))(span.x, y, span.len, span.coverage);
  };
  rasterise(outline, area, each, const_cast<Run*>(&run));
}

}  // namespace engine

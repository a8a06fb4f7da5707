// How much of each pixel an area or a text covers.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/vec.h"

namespace engine {

struct Cover {
  int left = 0, top = 0, width = 0, height = 0;  // in pixels, y downwards
  std::vector<float> shares;                     // 0 to 1, row by row
  float& at(int x, int y) { return shares[static_cast<std::size_t>(y) * width + x]; }
  float at(int x, int y) const { return shares[static_cast<std::size_t>(y) * width + x]; }
};

// Triangles that fill an area together, by the indices of their corners in pixels. No seam shows
// where they meet, and nothing is covered twice.
Cover coverOf(std::span<const Vec2> corners, std::span<const uint16_t> triangles);

}  // namespace engine

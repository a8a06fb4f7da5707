// The shapes that puppets are made of.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/vec.h"

namespace engine {

struct Area {
  std::vector<Vec2> corners;
  std::vector<uint16_t> triangles;  // that fill it, as indices of its corners
};

struct ShapePoint {
  Vec2 at;
  bool corner = false;
};

Area smoothArea(std::span<const ShapePoint> points);
Area ovalArea(Vec2 middle, Vec2 halfSize, float degrees);
Area ringArea(Vec2 middle, float radius, float width);
// A brush stroke along the points, its width running from first to last.
Area strokeArea(std::span<const ShapePoint> points, float first, float last);
Area grown(const Area& area, float by);
// -100 = black, 100 = white
Color shaded(Color color, float percent);

}  // namespace engine

/*
 * Builds curves from keys and reads them by cubic Hermite interpolation. The factories turn points
 * into keys and differ in the slopes they choose; reading then finds the two keys around a time
 * and blends their values with the slope leaving the first and the slope reaching the second. The
 * search needs keys in ascending time, which is neither sorted nor checked here.
 */
#include "engine/core/curve.h"

#include <algorithm>
#include <array>
#include <utility>

namespace engine {

namespace {

float slopeBetween(Vec2 a, Vec2 b) {
  // Points at the same x, or running backwards, count as flat; this also avoids a division by
  // zero.
  return b.x > a.x ? (b.y - a.y) / (b.x - a.x) : 0;
}

// The harmonic mean keeps the curve between its keys; it rests where the direction changes.
float slopeThrough(Vec2 before, Vec2 point, Vec2 after) {
  const float in = slopeBetween(before, point), out = slopeBetween(point, after);
  // Slopes 1 and 3 give 2 * 3 / 4 = 1.5, nearer to the flatter one. A positive product means equal
  // signs, so the sum cannot be zero.
  return in * out > 0 ? 2 * in * out / (in + out) : 0;
}

}  // namespace

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) {}

Curve Curve::through(std::span<const Vec2> points) {
  std::vector<CurveKey> keys;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const bool inside = i > 0 && i + 1 < points.size();
    const float slope = inside ? slopeThrough(points[i - 1], points[i], points[i + 1]) : 0;
    keys.push_back({points[i].x, points[i].y, slope, slope});
  }
  return Curve(std::move(keys));
}

Curve Curve::straight(std::span<const Vec2> points) {
  std::vector<CurveKey> keys;
  for (const Vec2 point : points) {
    const float slope =
        keys.empty() ? 0 : slopeBetween({keys.back().time, keys.back().value}, point);
    // The way out of the previous key is known only once the next point is. With the same slope at
    // both ends, the cubic becomes a straight line.
    if (!keys.empty()) keys.back().slopeOut = slope;
    keys.push_back({point.x, point.y, slope, 0});
  }
  return Curve(std::move(keys));
}

Curve Curve::smooth(Vec2 from, Vec2 to) {
  return Curve({{from.x, from.y, 0, 0}, {to.x, to.y, 0, 0}});
}

const Curve* Curve::named(std::string_view name) {
  using Named = std::pair<std::string_view, Curve>;
  // Built once and kept, so the returned pointers stay valid after the call.
  static const std::array<Named, 5> curves{{
      {"smooth", smooth()},
      {"in", Curve({{0, 0, 0, 0}, {1, 1, 2, 2}})},
      {"out", Curve({{0, 0, 2, 2}, {1, 1, 0, 0}})},
      {"over", Curve({{0, 0, 3, 3}, {0.6F, 1.12F, 0, 0}, {1, 1, 0, 0}})},
      {"bounce", Curve({{0, 0, 0, 0},
                        {0.4F, 1, 5, -2.5F},
                        {0.7F, 1, 2.5F, -1.2F},
                        {0.88F, 1, 1.2F, -0.6F},
                        {1, 1, 0.6F, 0}})},
  }};
  const auto found = std::ranges::find(curves, name, &Named::first);
  return found == curves.end() ? nullptr : &found->second;
}

float Curve::at(float time) const {
  if (keys_.empty()) return 0;
  // Finds the first key strictly later than time, so length below is above zero even where two
  // keys share a time.
  const auto after = std::ranges::upper_bound(keys_, time, {}, &CurveKey::time);
  if (after == keys_.begin()) return keys_.front().value;
  if (after == keys_.end()) return keys_.back().value;
  const CurveKey &a = *(after - 1), &b = *after;
  const float length = b.time - a.time, t = (time - a.time) / length;
  const float t2 = t * t, t3 = t2 * t;
  // Slopes are per unit of time while t runs from 0 to 1, hence the factor length. The default
  // smooth curve at 0.25 gives 0.1875 - 0.03125 = 0.15625.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.slopeOut +
         (3 * t2 - 2 * t3) * b.value + (t3 - t2) * length * b.slopeIn;
}

}  // namespace engine

#include "engine/draw/cover.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// An edge that runs through one row covers what is right of it. The pixels get the differences of
// their shares, so that a sum along the row gives these.
void addEdgeInRow(Cover& cover, int row, float fromX, float toX, float height) {
  const float left = std::min(fromX, toX), right = std::max(fromX, toX);
  const int first = static_cast<int>(left), last = static_cast<int>(right);
  float covered = 0;  // up to the pixel
  float before = 0;   // share of the last one
  for (int x = first; x <= last; ++x) {
    const auto end = static_cast<float>(x + 1);
    const float reached = std::min(end, right);
    const float passed = right > left ? (reached - left) / (right - left) : 1;
    const float coveredNow = height * passed * (end - (left + reached) / 2);
    const float share = coveredNow - covered;
    cover.at(x, row) += share - before;
    covered = coveredNow;
    before = share;
  }
  cover.at(last + 1, row) += height - before;
}

void addEdge(Cover& cover, Vec2 from, Vec2 to) {
  const float sign = from.y < to.y ? 1.0F : -1.0F;
  if (sign < 0) std::swap(from, to);
  const int last = static_cast<int>(std::ceil(to.y));
  for (int row = static_cast<int>(from.y); row < last; ++row) {
    const float top = std::max(from.y, static_cast<float>(row));
    const float bottom = std::min(to.y, static_cast<float>(row + 1));
    if (bottom <= top) continue;
    const auto xAt = [&](float y) {
      return from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y);
    };
    addEdgeInRow(cover, row, xAt(top), xAt(bottom), sign * (bottom - top));
  }
}

}  // namespace

Cover coverOf(std::span<const Vec2> corners, std::span<const uint16_t> triangles) {
  if (corners.empty()) return {};
  Vec2 low = corners[0], high = corners[0];
  for (const Vec2 corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  constexpr int kBeside = 2;  // an edge adds to the pixel right of it
  Cover cover;
  cover.left = static_cast<int>(std::floor(low.x));
  cover.top = static_cast<int>(std::floor(low.y));
  cover.width = static_cast<int>(std::ceil(high.x)) - cover.left + kBeside;
  cover.height = static_cast<int>(std::ceil(high.y)) - cover.top + 1;
  cover.shares.resize(static_cast<std::size_t>(cover.width) * cover.height);

  const Vec2 origin{static_cast<float>(cover.left), static_cast<float>(cover.top)};
  for (std::size_t i = 0; i + 2 < triangles.size(); i += 3) {
    Vec2 a = corners[triangles[i]] - origin, b = corners[triangles[i + 1]] - origin;
    const Vec2 c = corners[triangles[i + 2]] - origin;
    // All the same way round: the edges that two of them share cancel out.
    if ((b.x - a.x) * (c.y - a.y) < (b.y - a.y) * (c.x - a.x)) std::swap(a, b);
    addEdge(cover, a, b);
    addEdge(cover, b, c);
    addEdge(cover, c, a);
  }
  for (int y = 0; y < cover.height; ++y) {
    float sum = 0;
    for (int x = 0; x < cover.width; ++x) {
      sum += cover.at(x, y);
      cover.at(x, y) = std::clamp(std::abs(sum), 0.0F, 1.0F);
    }
  }
  return cover;
}

}  // namespace engine

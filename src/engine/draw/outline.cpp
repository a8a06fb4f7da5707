/*
 * Notes where the cover of a pixel row changes along the edges of a shape, for take() to sum up
 * from left to right. trace() clips the shape's bounds, makes room in the buffers and sends each
 * side to add(), which splits it by rows and then by pixels. The buffers are kept from shape to
 * shape, so take() must clear them before the next trace().
 */
#include "engine/draw/outline.h"

namespace engine {

namespace {

constexpr int kParts = 64;  // of a pixel, in corners

int pixelsUpTo(int parts) {
  return (parts + kParts - 1) >> 6;
}

}  // namespace

Edges& Edges::get() {
  thread_local Edges edges;
  return edges;
}

void Edges::trace(std::span<const Corner> outline, const SDL_Rect& area) {
  // With no rows, take() hands out nothing after an early return.
  area_.h = 0;
  if (outline.size() < 3) return;
  const auto [left, right] = std::ranges::minmax(outline, {}, &Corner::x);
  const auto [top, bottom] = std::ranges::minmax(outline, {}, &Corner::y);
  const SDL_Rect bounds{left.x >> 6, top.y >> 6, pixelsUpTo(right.x) - (left.x >> 6),
                        pixelsUpTo(bottom.y) - (top.y >> 6)};
  if (!SDL_IntersectRect(&bounds, &area, &area_)) return void(area_.h = 0);
  width_ = area_.w + 1;
  const auto rows = static_cast<std::size_t>(area_.h);
  changes_.resize(std::max(changes_.size(), rows * width_));
  marks_.resize(std::max(marks_.size(), rows * marksOfRow()));
  Corner before = outline.back();
  for (const Corner corner : outline) add(std::exchange(before, corner), corner);
}

// Goes down the edge row by row.
void Edges::add(Corner from, Corner to) {
  // An edge down adds cover and one up removes it: 1024 for each 64th, 65536 for a whole row.
  const int cover = from.y < to.y ? kWhole / kParts : -kWhole / kParts;
  if (from.y > to.y) std::swap(from, to);
  const int end = std::min(pixelsUpTo(to.y), area_.y + area_.h);
  if (from.y == to.y || end <= area_.y) return;
  const auto perRow = static_cast<int64_t>(double{kWhole} * (to.x - from.x) / (to.y - from.y));
  const auto at = [&](int y) {
    const int64_t x = int64_t{from.x - area_.x * kParts} * kWhole + perRow * (y - from.y);
    return static_cast<int>(x >> 6);
  };
  int top = std::max(from.y, area_.y * kParts), x = at(top);
  for (int y = top >> 6; y < end; ++y) {
    const int bottom = std::min(to.y, (y + 1) * kParts), next = at(bottom);
    const auto row = static_cast<std::size_t>(y - area_.y);
    add({&changes_[row * width_], &marks_[row * marksOfRow()]}, x, next, (bottom - top) * cover);
    top = bottom;
    x = next;
  }
}

// The part of an edge that lies in one row. It covers what is right of it.
void Edges::add(const Row& row, int from, int to, int cover) const {
  if (from > to) std::swap(from, to);
  if (to <= 0) return row.change(0, cover);
  int x = from >> 16;
  if (to > (x + 1) * kWhole) {
    const float steepness = static_cast<float>(cover) / static_cast<float>(to - from);
    for (int end = (x + 1) * kWhole; end < to && x < area_.w; end += kWhole, ++x) {
      const int here = static_cast<int>(steepness * static_cast<float>(end - from));
      // What lies right of the edge's middle: from a quarter, 16384, to the pixel's end at 65536
      // that is 24576, or 0.375.
      row.add(x, end - from / 2 - end / 2, here);
      cover -= here;
      from = end;
    }
  }
  // The last pixel gets the cover that is left, so rounding loses none.
  if (x < area_.w) row.add(x, (x + 1) * kWhole - from / 2 - to / 2, cover);
}

}  // namespace engine

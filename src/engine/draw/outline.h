// Which pixels a shape with corners covers, and how much of each.
#pragma once

#include <SDL.h>

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstdlib>
#include <span>
#include <utility>
#include <vector>

#include "engine/core/vec.h"

namespace engine {

// In 64ths of a pixel.
struct Corner {
  int x = 0, y = 0;
};
inline Corner cornerAt(Vec2 pixel) {
  const auto parts = [](float place) {
    constexpr float kParts = 64, kFarthest = 16'000;  // far outside of every screen
    return static_cast<int>(std::clamp(place, -kFarthest, kFarthest) * kParts);
  };
  return {parts(pixel.x), parts(pixel.y)};
}

// The edges of one shape after the other. All pixels of a row right of an edge are covered, or are
// no more; so only the few that it crosses have to be noted.
class Edges {
 public:
  // Those of this thread.
  static Edges& get();

  void trace(std::span<const Corner> outline, const SDL_Rect& area);

  // Hands out what was traced, and forgets it.
  template <class Run>
  void take(const Run& run) {
    int* changes = changes_.data();
    uint64_t* marks = marks_.data();
    for (int y = area_.y; y < area_.y + area_.h; ++y, changes += width_) {
      int x = 0, sum = 0;
      const auto runTo = [&](int end) {
        const int cover = (std::min(std::abs(sum), kWhole) * 255 + kWhole / 2) / kWhole;
        if (cover > 0 && x < end) run(area_.x + x, y, end - x, static_cast<uint8_t>(cover));
        x = end;
      };
      for (int first = 0; first < width_; first += 64, ++marks)
        for (uint64_t rest = std::exchange(*marks, 0); rest != 0; rest &= rest - 1) {
          const int next = first + std::countr_zero(rest);
          runTo(next);
          sum += std::exchange(changes[next], 0);
        }
      runTo(area_.w);
    }
  }

 private:
  static constexpr int kWhole = 1 << 16;  // a pixel, its width and its cover

  struct Row {
    int* changes;
    uint64_t* marks;
    void change(int x, int cover) const {
      changes[x] += cover;
      marks[x >> 6] |= uint64_t{1} << (x & 63);
    }
    // An edge in this pixel, with so much of the pixel on its right.
    void add(int x, int right, int cover) const {
      if (x < 0) return change(0, cover);
      const auto here = static_cast<int>(int64_t{cover} * right >> 16);
      change(x, here);
      change(x + 1, cover - here);
    }
  };
  void add(Corner from, Corner to);
  void add(const Row& row, int from, int to, int cover) const;

  std::size_t marksOfRow() const { return static_cast<std::size_t>(width_ + 63) / 64; }

  SDL_Rect area_{};  // where the shape and what is asked for meet
  int width_ = 0;    // one more: the last pixel has a right side too
  std::vector<int> changes_;
  std::vector<uint64_t> marks_;  // a bit for each change that may be other than 0
};

// Calls run(x, y, count, cover) for pixels side by side that are covered alike; 255 is all of them.
// Several threads may do so at once.
template <class Run>
void eachRun(std::span<const Corner> outline, const SDL_Rect& area, const Run& run) {
  Edges& edges = Edges::get();
  edges.trace(outline, area);
  edges.take(run);
}

}  // namespace engine

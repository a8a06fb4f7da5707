// Finds out which parts of a frame look other than in the last one.
#pragma once

#include <SDL.h>

#include <cstdint>
#include <vector>

namespace engine {

// A number that stands for everything that was added, in its order.
class Sum {
 public:
  void add(uint64_t value) {
    value_ = (value_ ^ value) * 0x9e3779b97f4a7c15;
    value_ ^= value_ >> 32;
  }
  uint64_t value() const { return value_; }
  bool operator==(const Sum&) const = default;

 private:
  uint64_t value_ = 0;
};

// Tiles of the frame, each with the sum of what was drawn there.
class ChangedTiles {
 public:
  void begin(int width, int height);
  // Something that looks like this touches the area.
  void add(const SDL_Rect& area, uint64_t look);
  // Those that have changed, from the top down. What lies side by side is one area.
  std::vector<SDL_Rect> areas() const;
  void forget() { now_.clear(); }  // what was added last is seen no more

 private:
  int width_ = 0, height_ = 0;
  int columns_ = 0;
  std::vector<Sum> now_, before_;
};

}  // namespace engine

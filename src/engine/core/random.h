// A seeded random source, so that tests and flows repeat.
#pragma once

#include <cstdint>
#include <random>

namespace engine {

class Random {
 public:
  explicit Random(uint64_t seed) : source_(seed) {}
  // [from, to); from when the range is empty.
  int range(int from, int to);
  // [from, to]
  float range(float from, float to);

 private:
  std::mt19937_64 source_;
};

}  // namespace engine

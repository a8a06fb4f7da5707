// Random numbers computed the same way by every compiler.
#include "engine/core/random.h"

namespace engine {

int Random::range(int from, int to) {
  if (from >= to) return from;
  const uint64_t width = static_cast<uint64_t>(int64_t{to} - from);
  return static_cast<int>(from + static_cast<int64_t>(source_() % width));
}

float Random::range(float from, float to) {
  constexpr uint64_t kSteps = (1 << 24) - 1;  // as fine as a float's mantissa
  const float part = static_cast<float>(source_() % (kSteps + 1)) / kSteps;
  return from + (to - from) * part;
}

}  // namespace engine

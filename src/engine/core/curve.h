// A value that changes over time, smoothly through its keys: how tweens speed up, how joints swing.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/core/vec.h"

namespace engine {

// The slopes say how fast the value changes when the key is reached and when it is left.
struct CurveKey {
  float time = 0, value = 0, slopeIn = 0, slopeOut = 0;
  friend bool operator==(const CurveKey&, const CurveKey&) = default;
};

class Curve {
 public:
  Curve() = default;
  explicit Curve(std::vector<CurveKey> keys);  // in the order of their times
  // Eases in and out at both ends and runs smoothly through the points between, never beyond them.
  static Curve through(std::span<const Vec2> points);
  static Curve straight(std::span<const Vec2> points);
  static Curve smooth(Vec2 from = {0, 0}, Vec2 to = {1, 1});
  // From 0 to 1: smooth, in, out, over (swings past its end and back), bounce. Null = unknown.
  static const Curve* named(std::string_view name);

  bool empty() const { return keys_.empty(); }
  float at(float time) const;  // holds the outer keys' values before and after them; 0 without keys

  friend bool operator==(const Curve&, const Curve&) = default;

 private:
  std::vector<CurveKey> keys_;
};

}  // namespace engine

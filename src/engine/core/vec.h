// Points, sizes, rectangles and colours.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <span>

#include "engine/core/fields.h"

namespace engine {

struct Vec2 {
  float x = 0, y = 0;
  // Compares exactly, without tolerance, so results of different calculations may differ in the
  // last bit.
  friend constexpr bool operator==(Vec2, Vec2) = default;
  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
  // hypot does not overflow on the way, even where x * x would.
  float length() const { return std::hypot(x, y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  // Not explicit on purpose of use: a Vec2 can be handed over wherever a Vec3 is wanted, and lies
  // at z = 0.
  constexpr Vec3(Vec2 v) : x(v.x), y(v.y) {}
  constexpr Vec2 xy() const { return {x, y}; }
  friend constexpr bool operator==(Vec3, Vec3) = default;
  friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
  float length() const { return std::sqrt(x * x + y * y + z * z); }
};

// Left, bottom, right, top; y grows upwards.
struct Rect {
  // The default is a single point at the origin, not nothing: contains({0, 0}) is true for it.
  float left = 0, bottom = 0, right = 0, top = 0;
  // Centre (0, 0) and size (4, 2) give -2, -1, 2, 1.
  static constexpr Rect around(Vec2 centre, Vec2 size) {
    return {centre.x - size.x / 2, centre.y - size.y / 2, centre.x + size.x / 2,
            centre.y + size.y / 2};
  }
  static constexpr Rect enclosing(std::span<const Vec2> points) {
    if (points.empty()) return {};
    // Starts from the first point instead of zeros, which would pull the origin into every result.
    // Without points there is no first one, hence the early return.
    Rect all{points[0].x, points[0].y, points[0].x, points[0].y};
    for (const Vec2 p : points)
      all = {std::min(all.left, p.x), std::min(all.bottom, p.y), std::max(all.right, p.x),
             std::max(all.top, p.y)};
    return all;
  }
  // What both cover; its width or height is below 0 when they lie apart.
  constexpr Rect common(Rect other) const {
    // For 0 to 10 and 20 to 30 across, left becomes 20 and right 10, a width of -10. contains() is
    // then false for every point.
    return {std::max(left, other.left), std::max(bottom, other.bottom),
            std::min(right, other.right), std::min(top, other.top)};
  }
  // Goes round the edge from the lower left, so the result can serve as an outline.
  constexpr std::array<Vec2, 4> corners() const {
    return {Vec2{left, bottom}, {right, bottom}, {right, top}, {left, top}};
  }
  // The one around its corners in other coordinates, to which this leads.
  template <class Lead>
  constexpr Rect in(Lead lead) const {
    // The result is upright again: a square of side 2 around the origin, turned by 45 degrees,
    // comes back with side 2.83. Because enclosing() sorts the edges, a mirrored rectangle stays
    // proper, but one with a width below 0 would turn into a real area. So lead first and call
    // common() afterwards.
    std::array<Vec2, 4> there = corners();
    for (Vec2& corner : there) corner = lead(corner);
    return enclosing(there);
  }
  constexpr float width() const { return right - left; }
  constexpr float height() const { return top - bottom; }
  constexpr Vec2 size() const { return {width(), height()}; }
  constexpr Vec2 centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
  // All four edges count as inside, so a point on the shared edge of two neighbours lies in both.
  constexpr bool contains(Vec2 p) const {
    return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top;
  }
  friend constexpr bool operator==(Rect, Rect) = default;
};

// Red, green, blue and alpha, 0 to 1.
struct Color {
  // The default is opaque white, which changes nothing when multiplied with another colour.
  float r = 1, g = 1, b = 1, a = 1;
  // 0xRRGGBB
  static constexpr Color hex(uint32_t rgb, float alpha = 1) {
    // The shift binds tighter than the &. 0xFF8000 gives 1, 128 / 255 = 0.502 and 0; bits above
    // the lowest 24 are ignored.
    return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
            static_cast<float>(rgb & 255) / 255, alpha};
  }
  constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend constexpr bool operator==(Color, Color) = default;
  // Tints part by part, alpha included: two colours of alpha 0.5 give 0.25.
  friend constexpr Color operator*(Color a, Color b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
  }
};

}  // namespace engine

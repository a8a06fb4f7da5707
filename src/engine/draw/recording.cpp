/*
 * Turns drawing calls into a list of steps that can be played back later. push() and pop() keep a
 * current placement: shapes and glows pass through it as they are recorded, while sprites and
 * texts carry its matrix along for playback. Boxes and lines end up as polygons. Calls whose
 * colour has no alpha add no step.
 */
#include "engine/draw/recording.h"

#include <numbers>

namespace engine {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr int kCornerParts = 6;  // straight pieces of a round corner

// Adds the points of a quarter of a circle that begins at this angle.
void addCorner(std::vector<Vec2>& points, Vec2 centre, float radius, float from) {
  // Both ends are included, so a corner has seven points, 15 degrees apart.
  for (int i = 0; i <= kCornerParts; ++i) {
    const float angle = from + kPi / 2 * static_cast<float>(i) / kCornerParts;
    points.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * radius);
  }
}

}  // namespace

// The inner matrix works first, then this one, so the inner offset has to pass through apply() as
// well.
Matrix Matrix::operator*(const Matrix& inner) const {
  const Vec2 origin = apply({inner.x, inner.y});
  return {xx * inner.xx + xy * inner.yx,
          xx * inner.xy + xy * inner.yy,
          yx * inner.xx + yy * inner.yx,
          yx * inner.xy + yy * inner.yy,
          origin.x,
          origin.y};
}

// Scales first, then turns, then moves: with 90 degrees and scale (2, 1), the point (1, 0) becomes
// (0, 2) before the position is added.
Matrix Matrix::place(Vec2 position, float degrees, Vec2 scale) {
  const float angle = degrees * kPi / 180;
  const float c = degrees == 0 ? 1 : std::cos(angle);
  const float s = degrees == 0 ? 0 : std::sin(angle);
  return {c * scale.x, -s * scale.y, s * scale.x, c * scale.y, position.x, position.y};
}

void Recording::addSprite(SpriteStep step) {
  if (step.name.empty() || step.tint.a <= 0) return;
  step.place = place_;
  steps_.emplace_back(std::move(step));
}

void Recording::sprite(std::string_view name, Rect where, Color tint, bool grey) {
  addSprite({.name = std::string(name), .where = where, .tint = tint, .grey = grey, .place = {}});
}

void Recording::spritePart(std::string_view name, Rect where, Rect part, Color tint, bool grey) {
  if (part.width() <= 0 || part.height() <= 0) return;
  addSprite({.name = std::string(name),
             .where = where,
             .part = part,
             .tint = tint,
             .grey = grey,
             .place = {}});
}

void Recording::text(std::string_view text, Vec2 leftMiddle, const TextStyle& style) {
  if (text.empty() || style.color.a <= 0) return;
  steps_.emplace_back(TextStep{std::string(text), leftMiddle, style, place_});
}

void Recording::box(Rect where, Color color, float cornerRadius) {
  // A box of 100 by 20 with radius 30 gets radius 10: its short sides become half circles, and the
  // inner rectangle cannot turn inside out.
  const float radius = std::min({cornerRadius, where.width() / 2, where.height() / 2});
  if (radius <= 0) {
    polygon(where.corners(), color);
    return;
  }
  std::vector<Vec2> corners;
  const Rect inner{where.left + radius, where.bottom + radius, where.right - radius,
                   where.top - radius};
  // The quarters follow each other round the box from the lower left, so the outline stays convex
  // and needs no triangles.
  addCorner(corners, {inner.left, inner.bottom}, radius, kPi);
  addCorner(corners, {inner.right, inner.bottom}, radius, 1.5F * kPi);
  addCorner(corners, {inner.right, inner.top}, radius, 0);
  addCorner(corners, {inner.left, inner.top}, radius, kPi / 2);
  polygon(corners, color);
}

void Recording::polygon(std::span<const Vec2> corners, Color color,
                        std::span<const uint16_t> triangles) {
  if (corners.size() < 3 || color.a <= 0) return;
  ShapeStep step{{}, color, {triangles.begin(), triangles.end()}};
  step.corners.reserve(corners.size());
  for (const Vec2 corner : corners) step.corners.push_back(place_.apply(corner));
  steps_.emplace_back(std::move(step));
}

void Recording::glow(Vec2 middle, float radius, Color color) {
  if (radius <= 0 || color.a <= 0) return;
  // Two edge points are kept besides the middle, so that a placement that turns or stretches still
  // yields the right ellipse.
  steps_.emplace_back(GlowStep{place_.apply(middle), place_.apply(middle + Vec2{radius, 0}),
                               place_.apply(middle + Vec2{0, radius}), color});
}

void Recording::line(Vec2 from, Vec2 to, float width, Color color) {
  const Vec2 along = to - from;
  const float length = along.length();
  if (length <= 0) return;
  // Half the width at right angles: from (0, 0) to (10, 0) with width 4, side is (0, 2). The check
  // above keeps the division from zero.
  const Vec2 side = Vec2{-along.y, along.x} * (width / 2 / length);
  const Vec2 corners[] = {from - side, to - side, to + side, from + side};
  polygon(corners, color);
}

// clear() leaves the placement as it is, so each push() needs its pop() before the next recording.
void Recording::push(const Matrix& placement) {
  places_.push_back(place_);
  place_ = place_ * placement;
}

void Recording::pop() {
  if (places_.empty()) return;
  place_ = places_.back();
  places_.pop_back();
}

}  // namespace engine

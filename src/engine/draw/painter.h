// What widgets draw with: pictures, boxes, text and figures' parts at a place, tinted and clipped.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "engine/core/vec.h"

namespace engine {

// A flat placement: where x and y of a point go.
struct Matrix {
  float xx = 1, xy = 0, yx = 0, yy = 1, x = 0, y = 0;
  Vec2 apply(Vec2 p) const { return {xx * p.x + xy * p.y + x, yx * p.x + yy * p.y + y}; }
  Matrix operator*(const Matrix& inner) const;
  static Matrix place(Vec2 position, float degrees, Vec2 scale);
  // How long a step of one to the right, and one upwards, becomes.
  Vec2 stretch() const { return {std::hypot(xx, yx), std::hypot(xy, yy)}; }
};

struct TextStyle {
  int font = 28;
  bool bold = false;  // for headings
  Color color;
  Color outline{0, 0, 0, 0};
  float letterSpacing = 0;
};

// Records what a widget shows; the canvas plays it back every frame until the widget changes.
class Painter {
 public:
  virtual ~Painter() = default;

  // A sprite by its name, or a single picture by its resource path, in a rectangle. Names without a
  // picture are drawn by the looks. What covers the whole design area covers the whole screen.
  virtual void sprite(std::string_view name, Rect where, Color tint, bool grey = false) = 0;
  // A part of it, in shares of the whole picture: {0, 0, 0.3, 1} is the left third.
  virtual void spritePart(std::string_view name, Rect where, Rect part, Color tint,
                          bool grey = false) = 0;
  // One line of text. The point is its left end, half-way up its characters.
  virtual void text(std::string_view text, Vec2 leftMiddle, const TextStyle& style) = 0;
  virtual void box(Rect where, Color color, float cornerRadius = 0) = 0;
  // Convex; any other shape brings the triangles that fill it, as indices of its corners.
  virtual void polygon(std::span<const Vec2> corners, Color color,
                       std::span<const uint16_t> triangles = {}) = 0;
  // A round light that fades out towards its edge.
  virtual void glow(Vec2 middle, float radius, Color color) = 0;
  virtual void line(Vec2 from, Vec2 to, float width, Color color) = 0;

  // Placement of what follows, relative to the widget.
  virtual void push(const Matrix& placement) = 0;
  virtual void pop() = 0;
};

}  // namespace engine

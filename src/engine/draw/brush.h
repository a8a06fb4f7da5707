// A picture in memory and the brush that the looks are painted with: shapes with clean or soft
// edges, colours that run into each other, and characters.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/vec.h"
#include "engine/draw/outline.h"

namespace engine {

// --- Shapes: how far a point lies outside of them, below 0 inside ---

struct Box {
  Rect rect;
  float radius = 0;
  float distance(Vec2 p) const {
    const Vec2 half = rect.size() * 0.5F, off = p - rect.centre();
    const Vec2 q{std::abs(off.x) - half.x + radius, std::abs(off.y) - half.y + radius};
    return Vec2{std::max(q.x, 0.0F), std::max(q.y, 0.0F)}.length() +
           std::min(std::max(q.x, q.y), 0.0F) - radius;
  }
};

struct Disc {
  Vec2 centre;
  float radius = 0;
  float distance(Vec2 p) const { return (p - centre).length() - radius; }
};

struct Stroke {
  Vec2 from, to;
  float width = 1;
  float distance(Vec2 p) const;
};

struct Polygon {
  std::vector<Vec2> corners;
  float radius = 0;  // rounds the corners and makes it larger by as much
  float distance(Vec2 p) const;
};

// The inner rim of a shape.
template <class Shape>
struct Rim {
  Shape shape;
  float width;
  float distance(Vec2 p) const {
    const float d = shape.distance(p);
    return std::max(d, -d - width);
  }
};

// What lies in the first but not in the second.
template <class Shape, class Hole>
struct Without {
  Shape shape;
  Hole hole;
  float distance(Vec2 p) const { return std::max(shape.distance(p), -hole.distance(p)); }
};

template <class One, class Other>
struct Common {
  One one;
  Other other;
  float distance(Vec2 p) const { return std::max(one.distance(p), other.distance(p)); }
};

// --- Colours ---

inline Color mix(Color a, Color b, float share) {
  const auto between = [share](float x, float y) { return x + (y - x) * share; };
  return {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
}

// Runs from one colour at a point to another at another point.
struct Gradient {
  Vec2 start, end;
  Color from, to;
  Color at(Vec2 p) const {
    const Vec2 way = end - start, gone = p - start;
    const float share = (gone.x * way.x + gone.y * way.y) / (way.x * way.x + way.y * way.y);
    return mix(from, to, std::clamp(share, 0.0F, 1.0F));
  }
  static Gradient down(Rect rect, Color top, Color bottom) {
    return {{0, rect.top}, {0, rect.bottom}, top, bottom};
  }
};

// From the middle of a disc to its edge.
struct Glow {
  Vec2 centre;
  float radius;
  Color inner, outer;
  Color at(Vec2 p) const {
    return mix(inner, outer, std::min(1.0F, (p - centre).length() / radius));
  }
};

// Smooth random ups and downs between 0 and 1, the same for the same point.
float noise(Vec2 p);
// The same with finer ones on top.
float roughNoise(Vec2 p);

// Paints in design units around the middle of the picture, y upwards.
class Brush {
 public:
  // Some rows of a picture of this size, so that several brushes can share the work on a large one.
  Brush(Vec2 size, float scale, int firstRow, int rows);
  Rect area() const { return Rect::around({}, size_); }
  int columns() const { return width_; }

  // A colour, a gradient, a glow, or a function that gives the colour of a point. A blur lets the
  // edge run out over so many units to both sides.
  template <class Shape, class Paint>
  void fill(const Shape& shape, const Paint& paint, float blur = 0);

  template <class Paint>
  void fillOutline(std::span<const Vec2> outline, const Paint& paint);

  // A line of characters around a point.
  template <class Paint>
  void write(std::string_view text, Vec2 centre, float size, const Paint& paint, bool bold = true) {
    fill(coverOf(text, centre, size, bold), paint);
  }

  // Hands the rows over as 0xAARRGGBB, from the top left on.
  void copyTo(uint32_t* pixels) const;

 private:
  static constexpr int kBlock = 8;

  // How much of each pixel a text covers, row by row.
  struct Cover {
    int left = 0, top = 0, width = 0, height = 0;  // in pixels, y downwards
    std::vector<float> shares;                     // 0 to 1
    float& at(int x, int y) { return shares[static_cast<std::size_t>(y) * width + x]; }
    float at(int x, int y) const { return shares[static_cast<std::size_t>(y) * width + x]; }
  };
  Cover coverOf(std::string_view text, Vec2 centre, float size, bool bold) const;
  template <class Paint>
  void fill(const Cover& cover, const Paint& paint);

  Vec2 pointAt(int x, int y) const {
    return {(static_cast<float>(x) + 0.5F) / scale_ - size_.x / 2,
            size_.y / 2 - (static_cast<float>(y) + 0.5F) / scale_};
  }
  void put(int x, int y, Color color, float share) {
    Color& under = pixels_[static_cast<std::size_t>(y - firstRow_) * width_ + x];
    const float alpha = color.a * share;
    const float rest = 1 - alpha;
    under = {under.r * rest + color.r * alpha, under.g * rest + color.g * alpha,
             under.b * rest + color.b * alpha, under.a * rest + alpha};
  }
  template <class Paint>
  static Color colorAt(const Paint& paint, Vec2 p) {
    if constexpr (std::is_same_v<Paint, Color>)
      return paint;
    else if constexpr (std::is_invocable_v<const Paint&, Vec2>)
      return paint(p);
    else
      return paint.at(p);
  }

  Vec2 size_;
  float scale_;
  int width_, firstRow_, endRow_;
  std::vector<Color> pixels_;  // colours times their alpha
};

template <class Shape, class Paint>
void Brush::fill(const Shape& shape, const Paint& paint, float blur) {
  const float reach = std::max(blur, 0.5F / scale_);  // of the edge, to both sides
  const float across = static_cast<float>(kBlock) * 0.71F / scale_;
  for (int top = firstRow_; top < endRow_; top += kBlock)
    for (int left = 0; left < width_; left += kBlock) {
      const float middle = shape.distance(pointAt(left + kBlock / 2, top + kBlock / 2));
      if (middle > across + reach) continue;
      const bool inside = middle < -across - reach;
      for (int y = top; y < std::min(top + kBlock, endRow_); ++y)
        for (int x = left; x < std::min(left + kBlock, width_); ++x) {
          const Vec2 p = pointAt(x, y);
          float share = 1;
          if (!inside) {
            share = std::clamp(0.5F - shape.distance(p) / (2 * reach), 0.0F, 1.0F);
            if (blur > 0) share = share * share * (3 - 2 * share);
          }
          if (share > 0) put(x, y, colorAt(paint, p), share);
        }
    }
}

template <class Paint>
void Brush::fillOutline(std::span<const Vec2> outline, const Paint& paint) {
  std::vector<Corner> corners;
  for (const Vec2 p : outline)
    corners.push_back(cornerAt({(p.x + size_.x / 2) * scale_, (size_.y / 2 - p.y) * scale_}));
  eachRun(corners, {0, firstRow_, width_, endRow_ - firstRow_},
          [&](int x, int y, int count, uint8_t cover) {
            for (const int end = x + count; x < end; ++x)
              put(x, y, colorAt(paint, pointAt(x, y)), static_cast<float>(cover) / 255);
          });
}

template <class Paint>
void Brush::fill(const Cover& cover, const Paint& paint) {
  const int bottom = std::min(cover.top + cover.height, endRow_);
  const int right = std::min(cover.left + cover.width, width_);
  for (int y = std::max(cover.top, firstRow_); y < bottom; ++y)
    for (int x = std::max(cover.left, 0); x < right; ++x)
      if (const float share = cover.at(x - cover.left, y - cover.top); share > 0)
        put(x, y, colorAt(paint, pointAt(x, y)), share);
}

}  // namespace engine

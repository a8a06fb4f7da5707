// What one widget drew last, ready to be played back at any place and size.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/draw/painter.h"

namespace engine {

struct SpriteStep {
  std::string name;
  Rect where;
  Rect part{0, 0, 1, 1};
  Color tint;
  bool grey = false;
  Matrix place;
};

struct TextStep {
  std::string text;
  Vec2 leftMiddle;
  TextStyle style;
  Matrix place;
};

struct ShapeStep {
  std::vector<Vec2> corners;
  Color color;
  std::vector<uint16_t> triangles;  // none = convex
};

struct GlowStep {
  Vec2 middle, right, top;  // the last two lie on its edge
  Color color;
};

class Recording final : public Painter {
 public:
  using Step = std::variant<SpriteStep, TextStep, ShapeStep, GlowStep>;
  const std::vector<Step>& steps() const { return steps_; }
  void clear() { steps_.clear(); }
  float shownScale = 0;  // in the last frame; other than that it grows or shrinks

  void sprite(std::string_view name, Rect where, Color tint, bool grey) override;
  void spritePart(std::string_view name, Rect where, Rect part, Color tint, bool grey) override;
  void text(std::string_view text, Vec2 leftMiddle, const TextStyle& style) override;
  void box(Rect where, Color color, float cornerRadius) override;
  void polygon(std::span<const Vec2> corners, Color color,
               std::span<const uint16_t> triangles = {}) override;
  void glow(Vec2 middle, float radius, Color color) override;
  void line(Vec2 from, Vec2 to, float width, Color color) override;
  void push(const Matrix& placement) override;
  void pop() override;

 private:
  void addSprite(SpriteStep step);

  std::vector<Step> steps_;
  std::vector<Matrix> places_;  // of the pushes that are open
  Matrix place_;
};

}  // namespace engine

/*
 * Keeps a widget's state and tells the world's canvas which kind of change it was: in the drawing,
 * in the order or in the fading of what is below.
 */
#include "engine/ui/widget.h"

#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

namespace engine {

void Widget::depth(int depth) {
  if (depth_ == depth) return;
  depth_ = depth;
  world().canvas().reordered();
}

void Widget::color(Color color) {
  if (color_ == color) return;
  const bool fades = color.a != color_.a;
  color_ = color;
  changed();
  if (fades) world().canvas().moved(node());
}

void Widget::alpha(float alpha) {
  color(color_.withAlpha(alpha));
}

// A size of 100 by 40 with the pivot TopLeft, whose share is {0, 1}, gives the rectangle 0, -40,
// 100, 0.
Rect Widget::localRect() const {
  const Vec2 size = this->size();
  const Vec2 share = pivotShare(pivot_);
  const Vec2 corner{-share.x * size.x, -share.y * size.y};
  return {corner.x, corner.y, corner.x + size.x, corner.y + size.y};
}

Rect Widget::worldRect() const {
  return localRect().in([this](Vec2 p) { return node().toWorld(p).xy(); });
}

// Size, colour and depth may all have been set past their setters, so both kinds of change are
// reported.
void Widget::onFieldsSet() {
  changed();
  world().canvas().reordered();
}

void Widget::changed() {
  world().canvas().changed(*this);
}

}  // namespace engine

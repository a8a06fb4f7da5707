// Draws pictures, whole or partly filled.
#include "engine/ui/sprite.h"

#include <algorithm>

#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"
#include "engine/scene/world.h"

namespace engine {

Vec2 Picture::size() const {
  // The width alone decides: a height that is set without a width has no effect.
  return size_.x > 0 ? size_ : world().canvas().pictureSize(pictureName());
}

void Picture::draw(Painter& painter) {
  const float shown = std::clamp(fill_, 0.0F, 1.0F);
  if (!hasPicture() || shown == 0) return;
  // Shares of the picture, with 0 at the left and bottom. The edge opposite to the growth stays: a
  // quarter filled to the left runs from 0.75 to 1.
  Rect part{0, 0, 1, 1};
  if (fillWay_ == Fill::Right) part.right = shown;
  if (fillWay_ == Fill::Left) part.left = 1 - shown;
  if (fillWay_ == Fill::Up) part.top = shown;
  if (fillWay_ == Fill::Down) part.bottom = 1 - shown;
  const Rect whole = localRect();
  // The same shares cut the widget's rectangle, so the picture is cropped and not squeezed.
  const Rect where{
      whole.left + part.left * whole.width(), whole.bottom + part.bottom * whole.height(),
      whole.left + part.right * whole.width(), whole.bottom + part.top * whole.height()};
  painter.spritePart(pictureName(), where, part, color(), grey_);
}

}  // namespace engine

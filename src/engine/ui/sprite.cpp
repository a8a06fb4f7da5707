// Draws pictures, whole or partly filled.
#include "engine/ui/sprite.h"

#include <algorithm>

#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"
#include "engine/scene/world.h"

namespace engine {

void Picture::naturalSize() {
  const Vec2 natural = world().canvas().pictureSize(pictureName());
  if (natural.x > 0) size(natural);
}

void Picture::fill(float amount) {
  if (amount == fill_) return;
  fill_ = amount;
  changed();
}

void Picture::fillWay(Fill way) {
  if (way == fillWay_) return;
  fillWay_ = way;
  changed();
}

void Picture::grey(bool grey) {
  if (grey == grey_) return;
  grey_ = grey;
  changed();
}

void Picture::draw(Painter& painter) {
  const float shown = std::clamp(fill_, 0.0F, 1.0F);
  if (!hasPicture() || shown == 0) return;
  Rect part{0, 0, 1, 1};
  if (fillWay_ == Fill::Right) part.right = shown;
  if (fillWay_ == Fill::Left) part.left = 1 - shown;
  if (fillWay_ == Fill::Up) part.top = shown;
  if (fillWay_ == Fill::Down) part.bottom = 1 - shown;
  painter.spritePart(pictureName(), localRect(), part, color(), grey_);
}

void Sprite::sprite(std::string name) {
  if (name == sprite_) return;
  sprite_ = std::move(name);
  changed();
}

void Texture::path(std::string path) {
  if (path == path_) return;
  path_ = std::move(path);
  changed();
}

}  // namespace engine

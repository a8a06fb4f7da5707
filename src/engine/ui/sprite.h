// Pictures: sprites by atlas name, and single textures by resource path.
#pragma once

#include <string>

#include "engine/ui/widget.h"

namespace engine {

// Where a partly filled picture grows to.
enum class Fill { Right, Left, Up, Down };
constexpr const char* enumNames(Fill) {
  return "right left up down";
}

// What sprites and textures have in common.
class Picture : public Widget {
 public:
  Picture() { size_ = {}; }

  virtual const std::string& pictureName() const = 0;
  bool hasPicture() const { return !pictureName().empty(); }  // false = has none yet
  Vec2 size() const override;                                 // the picture's own when none is set
  using Widget::size;
  float fill() const { return fill_; }  // 0 to 1 of the picture is shown
  void fill(float amount) { set(fill_, amount); }
  Fill fillWay() const { return fillWay_; }
  void fillWay(Fill way) { set(fillWay_, way); }
  bool grey() const { return grey_; }
  void grey(bool grey) { set(grey_, grey); }

  void draw(Painter& painter) override;

  FIELDS_AFTER(Widget, fill_, fillWay_, grey_)

 private:
  float fill_ = 1;
  Fill fillWay_ = Fill::Right;
  bool grey_ = false;
};

// A picture of an atlas by its name. An unknown or empty name shows nothing. Names that have no
// picture yet are drawn by the looks (draw/looks.h): "Btn_Close", "Frame_Purple", "Icon_Gold"...
class Sprite : public Picture {
 public:
  const std::string& sprite() const { return sprite_; }
  void sprite(std::string name) { set(sprite_, std::move(name)); }
  const std::string& pictureName() const override { return sprite_; }

  FIELDS_AFTER(Picture, sprite_)

 private:
  std::string sprite_;
};

// A single picture by resource path, from a downloaded bundle or the assets folder.
class Texture : public Picture {
 public:
  const std::string& path() const { return path_; }
  void path(std::string path) { set(path_, std::move(path)); }
  const std::string& pictureName() const override { return path_; }

  FIELDS_AFTER(Picture, path_)

 private:
  std::string path_;
};

}  // namespace engine

// Pictures: sprites by atlas name, and single textures by resource path.
#pragma once

#include <string>

#include "engine/ui/widget.h"

namespace engine {

enum class Fill { Whole, Horizontal, Vertical, Radial };
constexpr const char* enumNames(Fill) { return "whole horizontal vertical radial"; }

// A picture of an atlas by its name. An unknown or empty name shows nothing. Names that have no
// picture yet are drawn by the looks (draw/looks.h): "Btn_Close", "Frame_Purple", "Icon_Gold"...
class Sprite : public Widget {
 public:
  const std::string& sprite() const { return sprite_; }
  void sprite(std::string name);
  bool hasPicture() const { return !sprite_.empty(); }  // false = has none yet
  void naturalSize();                                   // takes the picture's own size
  float fill() const { return fill_; }                  // 0 to 1 of the picture is shown
  void fill(float amount);
  Fill fillKind() const { return fillKind_; }
  void fillKind(Fill kind);
  bool grey() const { return grey_; }
  void grey(bool grey);

  void draw(Painter& painter) override;

  FIELDS_AFTER(Widget, sprite_, fill_, fillKind_, grey_)

 protected:
  std::string sprite_;
  float fill_ = 1;
  Fill fillKind_ = Fill::Whole;
  bool grey_ = false;
};

// A single picture by resource path, from a downloaded bundle or the assets folder.
class Texture : public Sprite {
 public:
  const std::string& path() const { return path_; }
  void path(std::string path);
  void draw(Painter& painter) override;

  FIELDS_AFTER(Sprite, path_)

 private:
  std::string path_;
};

}  // namespace engine

// Text on the screen.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widget.h"

namespace engine {

// How a text that is larger than the label's size is treated.
enum class Overflow {
  Shrink,   // the font gets smaller until it fits
  Clamp,    // what does not fit is not drawn
  Height,   // wraps to the width, the height follows the text
  Free,     // width and height follow the text
};
constexpr const char* enumNames(Overflow) { return "shrink clamp height free"; }

enum class Align { Left, Centre, Right };
constexpr const char* enumNames(Align) { return "left centre right"; }

// "[RRGGBB]" and "[RRGGBBAA]" push a colour, "[-]" pops it; any other bracket is plain text.
class Label : public Widget {
 public:
  const std::string& text() const { return text_; }
  void text(std::string text);
  // Valid at once after a change of text, font, width or spacing.
  Vec2 size() const override;
  using Widget::size;
  Vec2 textSize() const;                         // what the glyphs cover, whatever the overflow

  int font() const { return font_; }             // height of a character in pixels
  void font(int size);
  Overflow overflow() const { return overflow_; }
  void overflow(Overflow overflow);
  Align align() const { return align_; }
  void align(Align align);
  Color outline() const { return outline_; }     // alpha 0 = none
  void outline(Color outline);
  Vec2 spacing() const { return spacing_; }      // between characters and between lines
  void spacing(Vec2 spacing);

  void draw(Painter& painter) override;

  FIELDS_AFTER(Widget, text_, font_, overflow_, align_, outline_, spacing_, bold_)

 private:
  struct Line;
  void layOut() const;

  std::string text_;
  int font_ = 28;
  Overflow overflow_ = Overflow::Shrink;
  Align align_ = Align::Centre;
  Color outline_{0, 0, 0, 0};
  Vec2 spacing_;
  bool bold_ = false;
};

}  // namespace engine

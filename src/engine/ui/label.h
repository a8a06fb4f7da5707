// Text on the screen.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/ui/text_layout.h"
#include "engine/ui/widget.h"

namespace engine {

// How a text that is larger than the label's size is treated.
enum class Overflow {
  Shrink,  // the font gets smaller until it fits
  Clamp,   // lines that do not fit are not drawn
  Height,  // wraps to the width, the height follows the text
  Free,    // width and height follow the text
};
constexpr const char* enumNames(Overflow) {
  return "shrink clamp height free";
}

enum class Align {
  Pivot,  // to the side where the object's position lies
  Left,
  Centre,
  Right,
};
constexpr const char* enumNames(Align) {
  return "pivot left centre right";
}

// What a text that is being typed has marks at, as bytes of it.
struct TypingMarks {
  static constexpr int kNoCaret = -1;
  struct Part {
    int from = 0, to = 0;
    bool operator==(const Part&) const = default;
  };
  int caret = kNoCaret;  // stands before this byte
  Part selected;         // the next character takes its place
  Part composed;         // the input method has not finished it
  bool operator==(const TypingMarks&) const = default;
};

// Markup: "[RRGGBB]" and "[RRGGBBAA]" push a colour, "[-]" pops it; any other bracket is plain
// text. A width or height of 0 follows the text. Some characters are pictures
// (draw/text_metrics.h).
class Label : public Widget {
 public:
  Label() { size_ = {}; }

  const std::string& text() const { return text_; }
  void text(std::string text);
  // Valid at once after a change of text, font, width or spacing.
  Vec2 size() const override;
  void size(Vec2 size) override;
  Vec2 textSize() const;  // of the whole text, whatever the overflow
  int lineCount() const;
  Rect writtenRect() const;  // what the text takes of the label, in its own coordinates

  int font() const { return font_; }  // height of a character in pixels
  void font(int size) { setText(font_, size); }
  bool bold() const { return bold_; }
  void bold(bool bold) { setText(bold_, bold); }
  Overflow overflow() const { return overflow_; }
  void overflow(Overflow overflow) { setText(overflow_, overflow); }
  Align align() const { return align_; }
  void align(Align align) { set(align_, align); }
  Color outline() const { return outline_; }  // alpha 0 = none
  void outline(Color outline) { set(outline_, outline); }
  Vec2 spacing() const { return spacing_; }  // added between characters and between lines
  void spacing(Vec2 spacing) { setText(spacing_, spacing); }
  // For typed texts: brackets are plain text, and the player sees where he is.
  void markup(bool markup) { setText(markup_, markup); }
  void typing(const TypingMarks& marks) { set(typing_, marks); }
  Vec2 placeOf(int byte) const;  // where a caret before it has its middle, in its own coordinates
  int byteAt(Vec2 point) const;  // before which a caret is nearest to this point

  void draw(Painter& painter) override;
  void onFieldsSet() override;

  FIELDS_AFTER(Widget, text_, font_, overflow_, align_, outline_, spacing_, bold_, markup_)

 private:
  // Lines of the text at the font size that it is drawn with, made when they are asked for.
  struct Lines {
    std::string text;  // as the player reads it
    TextLayout layout;
    int font = 0;
    bool valid = false;
  };
  const Lines& lines() const;
  bool layOut(int font) const;  // true when the text fits
  void fit() const;
  bool isRagged() const;
  TextLayout::Rules rules(int font) const;
  template <class T>
  void setText(T& field, std::type_identity_t<T> value) {  // lines have to be broken anew
    if (field != value) lines_.valid = false;
    set(field, std::move(value));
  }
  bool followsWidth() const { return overflow_ == Overflow::Free || size_.x <= 0; }
  bool followsHeight() const {
    return overflow_ == Overflow::Free || overflow_ == Overflow::Height || size_.y <= 0;
  }
  float linePitch(int font) const;
  float heightOf(int lines, int font) const;
  int shownLines() const;
  float alignShare() const;  // of the free width, left of the text
  Vec2 startOf(const TextLayout::Piece& piece) const;
  std::string_view textOf(const TextLayout::Piece& piece) const;
  float widthOf(std::string_view text) const;  // with what follows the last character
  void eachLine(const TypingMarks::Part& part,
                const std::function<void(Vec2 from, Vec2 to)>& draw) const;

  std::string text_;
  std::string withWritten_;  // the same, when players have written some of it
  int font_ = 28;
  Overflow overflow_ = Overflow::Shrink;
  Align align_ = Align::Pivot;
  Color outline_{0, 0, 0, 0};
  Vec2 spacing_;
  bool bold_ = false;
  bool markup_ = true;
  TypingMarks typing_;
  mutable Lines lines_;
};

// The text of a label among the object's children: setText(row, "Name", goods.szName).
void setText(const Node& above, std::string_view child, std::string text);
inline void setText(const Handle<Node>& above, std::string_view child, std::string text) {
  setText(*above, child, std::move(text));
}

}  // namespace engine

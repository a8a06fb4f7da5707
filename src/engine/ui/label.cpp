// Lays out and draws texts.
#include "engine/ui/label.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/format.h"
#include "engine/core/utf8.h"
#include "engine/draw/painter.h"
#include "engine/draw/text_metrics.h"
#include "engine/draw/writing.h"
#include "engine/scene/node.h"
#include "engine/ui/text_colors.h"

namespace engine {

namespace {

// Breaks a text into lines at a font size that suits the box, and draws it with its pictures,
// markup colours, selection and caret. Whatever needs measures asks lines(), which lays the text
// out again only after a setter or onFieldsSet() has cleared the valid flag of lines_. The
// layout's pieces are byte ranges of lines_.text; textOf, widthOf and startOf turn them into
// places, which drawing, carets and selections share so that they agree. Places are in the label's
// own coordinates, y grows upwards, and a line's place is its left end at middle height.
constexpr int kSmallestFont = 8;  // where shrinking ends
constexpr float kRoundingSlack = 0.5F;
constexpr float kCaretWidth = 2;
constexpr Color kSelected{0.36F, 0.6F, 0.85F, 0.45F};
constexpr float kSelectedHeight = 1.2F, kUnderline = 0.6F;  // of the font, and below its middle

// Markup is written in the same colours on paper and on dark grounds. A label whose own colour is a
// dark one lies on paper: there they are darkened, and a dark outline is left out.
constexpr float kLightestInk = 0.17F, kDarkestLight = 0.27F;

float lightness(Color color) {
  return 0.21F * color.r * color.r + 0.72F * color.g * color.g + 0.07F * color.b * color.b;
}

std::vector<TextColor>& knownColors() {
  static std::vector<TextColor> colors;
  return colors;
}

// Null when the game has no such colour.
const TextColor* known(Color color) {
  // Alpha is evened out on both sides, so a half faded colour still finds its entry; the callers
  // put the alpha back.
  const auto isIt = [color](const TextColor& one) {
    return one.written.withAlpha(1) == color.withAlpha(1);
  };
  const auto found = std::ranges::find_if(knownColors(), isIt);
  return found == knownColors().end() ? nullptr : &*found;
}

Color inInk(Color color) {
  if (const TextColor* own = known(color)) return own->onPaper.withAlpha(color.a);
  const float light = lightness(color);
  if (light <= kLightestInk) return color;
  // Lightness grows with the square of the channels, hence the root: white has 1, its share is
  // 0.41, and grey 0.41 has a lightness of 0.17 again. The return above also keeps black from
  // dividing by zero.
  const float share = std::sqrt(kLightestInk / light);
  return Color{share, share, share} * color;
}

// What is as dark as ink is meant to be so.
Color inLight(Color color) {
  if (const TextColor* own = known(color)) return own->onDark.withAlpha(color.a);
  const float light = lightness(color);
  if (light <= kLightestInk || light >= kDarkestLight) return color;
  // For channels from 0 to 1 this reaches at least kDarkestLight, often more: grey 0.447 has
  // lightness 0.2, is mixed with 0.3 of white and becomes grey 0.61 with 0.37.
  const float white = std::sqrt((kDarkestLight - light) / (1 - light));
  return {std::lerp(color.r, 1.0F, white), std::lerp(color.g, 1.0F, white),
          std::lerp(color.b, 1.0F, white), color.a};
}

// A text on one line, with the pictures that stand in it.
void write(Painter& painter, std::string_view text, Vec2 place, const TextStyle& style) {
  // Plain characters are gathered and painted in one call when a picture or the end comes. After a
  // picture, text is cut to what follows it; text and rest stay views of the same buffer, which
  // the pointer difference below relies on.
  for (std::string_view rest = text; !rest.empty();) {
    const std::string_view at = rest;
    const char32_t character = takeCharacter(rest);
    if (!isPicture(character)) continue;
    const std::string_view before =
        text.substr(0, static_cast<std::size_t>(at.data() - text.data()));
    const auto size = static_cast<float>(style.font);
    if (!before.empty()) painter.text(before, place, style);
    // The spacing after the last character counts too, as in widthOf, so that a caret stands where
    // the next character is drawn.
    place.x += TextMetrics::get().width(before, style.font, style.bold) +
               style.letterSpacing * static_cast<float>(characterCount(before));
    // Sprites are numbered from kFirstPicture: the character three after it is "Emoji_3". Of the
    // text's colour a picture takes only the alpha, so it fades along.
    painter.sprite("Emoji_" + std::to_string(character - kFirstPicture),
                   Rect::around(place + Vec2{size / 2, 0}, {size, size}),
                   Color().withAlpha(style.color.a));
    place.x += size + style.letterSpacing;
    text = rest;
  }
  if (!text.empty()) painter.text(text, place, style);
}

}  // namespace

// The version with marks is kept beside the plain one only when an opening mark is in it.
// Otherwise withWritten_ is emptied, or lines() would go on showing the former text.
void Label::text(std::string text) {
  std::string withWritten;
  if (text.find(kWrittenBegins) != text.npos) {
    withWritten = text;
    std::erase_if(text, [](char c) { return c == kWrittenBegins || c == kWrittenEnds; });
  }
  setText(withWritten_, std::move(withWritten));
  setText(text_, std::move(text));
}

Vec2 Label::size() const {
  // A size that is fixed both ways is answered without any layout. The layout itself reads size_,
  // since size() would ask for the lines that are just being made.
  if (!followsWidth() && !followsHeight()) return size_;
  const Vec2 text = textSize();
  return {followsWidth() ? text.x : size_.x, followsHeight() ? text.y : size_.y};
}

void Label::size(Vec2 size) {
  setText(size_, size);
}

Vec2 Label::textSize() const {
  const Lines& lines = this->lines();
  return {lines.layout.width(), heightOf(lines.layout.lineCount(), lines.font)};
}

int Label::lineCount() const {
  return lines().layout.lineCount();
}

void Label::onFieldsSet() {
  Widget::onFieldsSet();
  lines_.valid = false;
}

const Label::Lines& Label::lines() const {
  if (lines_.valid) return lines_;
  // The helpers called below use lines_ directly. A call of lines() from one of them would return
  // at the check above with half made lines.
  lines_.valid = true;
  // Without markup the lines hold text_ itself, so the bytes of placeOf(), byteAt() and the typing
  // marks are bytes of text(). With markup they count in the shown text, which can differ.
  lines_.text = markup_ ? writing().shown(withWritten_.empty() ? text_ : withWritten_) : text_;
  fit();
  if (markup_ && isRagged()) {
    lines_.text = withLinesAtPauses(lines_.text, rules(lines_.font), lines_.layout.lineCount());
    layOut(lines_.font);
  }
  return lines_;
}

// Lines in the middle are seen to be of different lengths, and elsewhere a last one of a character
// or two looks lost.
bool Label::isRagged() const {
  // At font 28 a last line under 70 pixels counts as lost. The comparison with the middle can be
  // exact, as Align::Centre gives precisely 0.5.
  constexpr float kMiddle = 0.5F, kLost = 2.5F;
  const TextLayout& layout = lines_.layout;
  if (layout.lineCount() < 2 || layout.pieces().empty()) return false;
  return alignShare() == kMiddle ||
         layout.pieces().back().lineWidth < kLost * static_cast<float>(lines_.font);
}

// Tries the full font first, then halves the range between a size taken as fitting and one known
// to be too large. If 20 is the largest that fits, 28 leads to 18, 23, 20 and 21. The smallest
// font is not tested, so a text too large even for that stays at it.
void Label::fit() const {
  if (layOut(font_) || overflow_ != Overflow::Shrink) return;
  int fits = kSmallestFont, tooLarge = font_;
  while (tooLarge - fits > 1) {
    const int middle = (fits + tooLarge) / 2;
    (layOut(middle) ? fits : tooLarge) = middle;
  }
  // The last try may have been one that was too large, as 21 above, and its lines are still in
  // lines_.
  if (lines_.font != fits) layOut(fits);
}

TextLayout::Rules Label::rules(int font) const {
  return {font, bold_, spacing_.x, followsWidth() ? 0 : size_.x, markup_};
}

// Leaves the lines of this font in lines_ even when it returns false. A word that had to be cut
// counts as not fitting, however much height is left.
bool Label::layOut(int font) const {
  lines_.font = font;
  lines_.layout.set(lines_.text, rules(font));
  return followsHeight() || (!lines_.layout.cutWord() &&
                             heightOf(lines_.layout.lineCount(), font) <= size_.y + kRoundingSlack);
}

float Label::linePitch(int font) const {
  return TextMetrics::get().lineHeight(font) + spacing_.y;
}

// One line is as high as its characters; the room between lines comes with the next one.
float Label::heightOf(int lines, int font) const {
  // With font 28 and a pitch of 34, three lines take 28 + 2 * 34 = 96.
  if (lines == 0) return 0;
  return static_cast<float>(font) + static_cast<float>(lines - 1) * linePitch(font);
}

// At least one line, so that an empty text has a place for its caret. With height 100, font 28 and
// pitch 34, 72.5 is left after the first line, room for two more: three are shown.
int Label::shownLines() const {
  const int all = std::max(lineCount(), 1);
  if (overflow_ != Overflow::Clamp || followsHeight()) return all;
  const float forMore = size_.y + kRoundingSlack - static_cast<float>(lines().font);
  return std::clamp(1 + static_cast<int>(forMore / linePitch(lines().font)), 1, all);
}

float Label::alignShare() const {
  // Relies on the order of Align: Left is 1 and gives 0, Centre 0.5, Right 1.
  return align_ == Align::Pivot ? pivotShare(pivot()).x : static_cast<float>(align_) / 2 - 0.5F;
}

Rect Label::writtenRect() const {
  const Rect box = localRect();
  // Cut to the box, so the free room is not negative and a text that is too large reports the box
  // itself.
  const Vec2 text{std::min(textSize().x, box.width()), std::min(textSize().y, box.height())};
  const Vec2 free = box.size() - text;
  const float left = box.left + free.x * alignShare();
  const float bottom = box.bottom + free.y * pivotShare(pivot()).y;
  return {left, bottom, left + text.x, bottom + text.y};
}

// The view points into lines_.text and ends with the next layout.
std::string_view Label::textOf(const TextLayout::Piece& piece) const {
  return std::string_view(lines().text).substr(piece.begin, piece.end - piece.begin);
}

float Label::widthOf(std::string_view text) const {
  return TextMetrics::get().width(text, lines().font, bold_) +
         spacing_.x * static_cast<float>(characterCount(text));
}

Vec2 Label::startOf(const TextLayout::Piece& piece) const {
  const Rect box = localRect();
  const int font = lines().font;
  // Only shown lines count, so a clamped text is aligned by what can be seen of it. In a box 100
  // high with font 28, one line and a pivot share of 0.5, 72 is free and the middle lies 36 + 14 =
  // 50 below the top.
  const float free = box.height() - heightOf(shownLines(), font);
  const float firstMiddle =
      box.top - free * (1 - pivotShare(pivot()).y) - static_cast<float>(font) / 2;
  return {box.left + (box.width() - piece.lineWidth) * alignShare() + piece.left,
          firstMiddle - static_cast<float>(piece.line) * linePitch(font)};
}

Vec2 Label::placeOf(int byte) const {
  // An empty text has no pieces; its caret stands where a first line without width would start.
  Vec2 place = startOf({});
  for (const TextLayout::Piece& piece : lines().layout.pieces()) {
    const int before = byte - static_cast<int>(piece.begin);
    if (before < 0 || piece.line >= shownLines()) break;
    // The last piece that begins at or before the byte wins. A byte between two pieces goes to the
    // end of the earlier one, because substr stops there.
    place = startOf(piece) + Vec2{widthOf(textOf(piece).substr(0, before)), 0};
  }
  return place;
}

int Label::byteAt(Vec2 point) const {
  const std::string_view text = lines().text;
  int nearest = 0;
  std::pair least(std::numeric_limits<float>::max(), 0.0F);  // the line counts first
  // Tries each caret place, the one behind the last character included. Lines are compared before
  // columns, and of equally near places the first stays.
  for (std::string_view rest = text;; takeCharacter(rest)) {
    const int byte = static_cast<int>(text.size() - rest.size());
    const Vec2 away = placeOf(byte) - point;
    if (const std::pair far(std::abs(away.y), std::abs(away.x)); far < least) {
      least = far;
      nearest = byte;
    }
    if (rest.empty()) return nearest;
  }
}

void Label::eachLine(const TypingMarks::Part& part,
                     const std::function<void(Vec2 from, Vec2 to)>& draw) const {
  for (const TextLayout::Piece& piece : lines().layout.pieces()) {
    const std::string_view text = textOf(piece);
    const int begin = static_cast<int>(piece.begin);
    // The part is cut to the piece: bytes 3 to 8 in a piece that begins at 5 give 0 to 3. An empty
    // part draws nothing.
    const int from = std::max(part.from - begin, 0);
    const int to = std::min(part.to - begin, static_cast<int>(text.size()));
    if (from >= to || piece.line >= shownLines()) continue;
    const Vec2 start = startOf(piece);
    draw(start + Vec2{widthOf(text.substr(0, from)), 0},
         start + Vec2{widthOf(text.substr(0, to)), 0});
  }
}

void Label::draw(Painter& painter) {
  const Lines& lines = this->lines();
  const auto font = static_cast<float>(lines.font);
  const int shown = shownLines();
  const bool isInk = lightness(color()) <= kLightestInk;
  TextStyle style{lines.font, bold_, color(), outline_, spacing_.x};
  if (isInk && lightness(outline_) <= kLightestInk) style.outline = style.outline.withAlpha(0);
  // Painted before the text so that it lies behind; underline and caret follow after it.
  eachLine(typing_.selected, [&](Vec2 from, Vec2 to) {
    const Vec2 half{0, font * kSelectedHeight / 2};
    painter.box({from.x, (from - half).y, to.x, (to + half).y}, kSelected);
  });
  for (const TextLayout::Piece& piece : lines.layout.pieces()) {
    if (piece.line >= shown) break;
    style.color = piece.coloured ? piece.color.withAlpha(piece.color.a * alpha()) : color();
    // Only colours from markup are adapted to the ground; the label's own colour is what tells the
    // ground and stays as it is.
    if (piece.coloured) style.color = isInk ? inInk(style.color) : inLight(style.color);
    write(painter, textOf(piece), startOf(piece), style);
  }
  eachLine(typing_.composed, [&](Vec2 from, Vec2 to) {
    const Vec2 down{0, -font * kUnderline};
    painter.line(from + down, to + down, kCaretWidth, color());
  });
  if (typing_.caret == TypingMarks::kNoCaret) return;
  const Vec2 caret = placeOf(typing_.caret);
  painter.line(caret - Vec2{0, font / 2}, caret + Vec2{0, font / 2}, kCaretWidth, color());
}

void textColors(std::vector<TextColor> colors) {
  // Colours are looked up at each draw, so labels need no new layout after this.
  knownColors() = std::move(colors);
}

void setText(const Node& above, std::string_view child, std::string text) {
  above.child(child)->get<Label>()->text(std::move(text));
}

}  // namespace engine

// Typing: the text, its caret, and what the input method is composing.
#include <algorithm>

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/core/utf8.h"
#include "engine/draw/text_metrics.h"
#include "engine/draw/writing.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {

constexpr const char* kLabel = "Label";
constexpr std::string_view kSecretDot = "●";
constexpr float kPlaceholderAlpha = 0.5F;
constexpr double kBlink = 0.5;
constexpr float kMargin = 12;  // between the frame and the text

// Steps back over UTF-8 continuation bytes, which have the form 10xxxxxx, to the byte that begins
// the character. In "a●" it goes from 4 over 3 and 2 to 1; at 0 it stays.
std::size_t previousCharacter(std::string_view text, std::size_t at) {
  while (at > 0 && (text[--at] & 0xC0) == 0x80) {
  }
  return at;
}

// What takeCharacter leaves of the rest tells where the next character begins; at the end of the
// text it stays there.
std::size_t nextCharacter(std::string_view text, std::size_t at) {
  std::string_view rest = text.substr(at);
  if (!rest.empty()) takeCharacter(rest);
  return text.size() - rest.size();
}

// What the player would not see in the field is not taken.
std::string typedAndShown(std::string_view text) {
  const std::string line = typedLine(text);
  std::string shown;
  for (std::string_view rest = line; !rest.empty();) {
    const char32_t character = takeCharacter(rest);
    if (TextMetrics::get().advance(character, 1) > 0) appendCharacter(shown, character);
  }
  return shown;
}

// Behind dots nobody sees what an input method has made of the keys. True when it was something.
bool takeKeysOnly(std::string& text) {
  // In UTF-8 each byte of a character beyond ASCII has its high bit set, so such characters go as
  // a whole and no broken ones remain.
  return std::erase_if(text, [](char c) { return (c & 0x80) != 0; }) > 0;
}

std::string dots(std::string_view text) {
  std::string all;
  for (std::size_t i = characterCount(text); i > 0; --i) all += kSecretDot;
  return all;
}

}  // namespace

void Input::onCreate() {
  TouchTaker::onCreate();
  caret_ = otherEnd_ = text_.size();
  // A label that is already there keeps its size and alignment; only a new one is fitted into the
  // frame, 24 narrower for both margins.
  if (!node().child(kLabel)) {
    Label& label = node().addChild(kLabel)->add<Label>();
    const Handle<Widget> frame = node().get<Widget>();
    if (frame) label.size(frame->size() - Vec2{2 * kMargin, 0});
    label.align(Align::Left);
  }
  if (const Handle<Label> label = this->label()) label->markup(false);
  show();
}

Handle<Label> Input::label() const {
  const Handle<Node> child = node().child(kLabel);
  return child ? child->get<Label>() : nullptr;
}

// --- The text ---

void Input::text(std::string text) {
  if (limit_ > 0) text = cutToCharacters(text, static_cast<std::size_t>(limit_));
  // Taken before the call, since the order in which arguments are evaluated is open and the text
  // may already have been moved away.
  const std::size_t end = text.size();
  set(std::move(text), end);
}

void Input::suggest(std::string text) {
  this->text(std::move(text));
  // Must come after the text is set, because set() ends any suggestion.
  suggested_ = true;
  if (selected_) mark(0, text_.size());
}

void Input::append(std::string_view text) {
  const std::string all = text_ + std::string(text);
  const auto most = static_cast<std::size_t>(limit_);
  // All or nothing: what would go over the limit is not added at all, whereas type() takes as much
  // as fits.
  if (limit_ == 0 || characterCount(all) <= most) set(all, all.size());
}

// As much of it as there is room for beside what is there.
std::string_view Input::cut(std::string_view more, std::string_view there) const {
  const auto left = [](int limit, std::size_t used) {
    const auto all = static_cast<std::size_t>(limit);
    // The smaller of both keeps the unsigned difference from wrapping: with a limit of 10 and 12
    // used, 0 is left.
    return all - std::min(used, all);
  };
  if (limit_ > 0) more = cutToCharacters(more, left(limit_, characterCount(there)));
  if (bytes_ > 0) more = cutToBytes(more, left(bytes_, there.size()));
  return more;
}

// Replaces what is marked, so an empty text simply deletes it; keys, pasting and composing all
// rely on that. In "abcd" with "bc" marked, typing "x" gives "axd" with the caret at 2.
void Input::type(std::string_view text) {
  composing_.clear();
  std::string all = text_;
  const std::size_t at = std::min(caret_, otherEnd_);
  all.erase(at, marked().size());
  std::string typed = typedAndShown(text);
  if (secret_) App::get().touches().refuses(takeKeysOnly(typed));
  // Measured after the marked part is gone, so that its room can be used again.
  const std::string_view fits = cut(typed, all);
  all.insert(at, fits);
  set(std::move(all), at + fits.size());
}

// Text and caret change together here for text(), append() and type(). The receiver is called
// last, when field and label already agree, and only if the text really differs.
void Input::set(std::string text, std::size_t caret) {
  const bool changes = text != text_;
  text_ = std::move(text);
  suggested_ = false;
  mark(caret, caret);
  if (changes) change_(text_);
}

void Input::placeholder(std::string text) {
  placeholder_ = std::move(text);
  show();
}

void Input::composing(std::string text) {
  // What is composed takes the place of what was marked. This also leaves caret and other end
  // equal, which show() needs to insert the composed text without shifting the selection.
  if (!text.empty() && !marked().empty()) type("");
  if (secret_) {
    App::get().touches().refuses(takeKeysOnly(text));
    std::erase(text, ' ');  // as when it is taken over: dots are counted
  }
  composing_ = std::move(text);
  show();
}

// The keys that were pressed: the input method puts spaces between their syllables.
void Input::finishComposing() {
  std::erase(composing_, ' ');
  // Hands over a copy, because type() clears composing_ before it reads its argument.
  if (!composing_.empty()) type(std::string(composing_));
}

// --- What is selected ---

void Input::mark(std::size_t from, std::size_t to) {
  otherEnd_ = from;
  caret_ = to;
  caretShown_ = true;
  show();
}

// With marks the other end stays and the selection grows or shrinks; without, both ends meet at
// the new place.
void Input::go(std::size_t to, bool marks) {
  mark(marks ? otherEnd_ : to, to);
}

std::string_view Input::marked() const {
  // The caret may lie before the other end, as after dragging to the left, so the two are put in
  // order first.
  const auto [from, to] = std::minmax(caret_, otherEnd_);
  return std::string_view(text_).substr(from, to - from);
}

void Input::copy() const {
  if (!secret_ && !marked().empty()) App::get().device().clipboard(std::string(marked()));
}

std::size_t Input::pointed() const {
  const Handle<Label> label = this->label();
  if (!label || text_.empty()) return 0;
  const Vec2 point = label->node().toLocal(App::get().touches().pointer()).xy();
  const auto byte = static_cast<std::size_t>(label->byteAt(point));
  // The label counts bytes of dots, three for each. Byte 6 means two characters, and their length
  // in the real text is the place wanted.
  return secret_ ? cutToCharacters(text_, byte / kSecretDot.size()).size() : byte;
}

// The touch that brings the keyboard to a suggestion leaves all of it selected.
void Input::onPress(bool pressed) {
  if (!composing_.empty()) return;
  // Remembered even when a suggestion stays selected, so that a drag begins where the finger came
  // down. Letting go ends the suggestion, and the next press sets the caret.
  if (pressed) pressedAt_ = pointed();
  if (pressed && !suggested_) mark(pressedAt_, pressedAt_);
  if (!pressed) suggested_ = false;
}

void Input::onDrag(Vec2) {
  if (composing_.empty()) mark(pressedAt_, pointed());
}

void Input::onDoubleClick() {
  mark(0, text_.size());
}

// --- What is seen ---

void Input::show() {
  const Handle<Label> label = this->label();
  if (!label) return;
  const auto shown = [&](std::string_view text) {
    return secret_ ? dots(text) : std::string(text);
  };
  // Turns a byte position in the text into one in what the label shows: behind dots, 2 bytes of
  // "ab" become 6.
  const auto lengthOf = [&](std::size_t bytes) {
    return static_cast<int>(shown(std::string_view(text_).substr(0, bytes)).size());
  };
  const std::string composed = shown(composing_);
  std::string all = shown(text_);
  const int caret = lengthOf(caret_), otherEnd = lengthOf(otherEnd_);
  const int end = caret + static_cast<int>(composed.size());
  // The composed text is only shown at the caret, not yet part of text_; type() puts it there when
  // it is finished.
  all.insert(static_cast<std::size_t>(caret), composed);
  // Asked before the text is moved into the label, as the transparency depends on it too.
  const bool isEmpty = all.empty();
  label->text(isEmpty ? writing().shown(placeholder_) : std::move(all));
  label->alpha(isEmpty ? kPlaceholderAlpha : 1);
  TypingMarks marks;
  if (selected_) {
    if (caretShown_) marks.caret = end;
    marks.selected = {std::min(caret, otherEnd), std::max(caret, otherEnd)};
    marks.composed = {caret, end};
  }
  label->typing(marks);
}

// The place of the caret in the world, before anything being composed; without a label, that of
// the object itself.
Vec2 Input::typesAt() const {
  const Handle<Label> label = this->label();
  if (!label) return node().toWorld({}).xy();
  const std::string_view before = std::string_view(text_).substr(0, caret_);
  const std::size_t byte = secret_ ? dots(before).size() : before.size();
  return label->node().toWorld(label->placeOf(static_cast<int>(byte))).xy();
}

void Input::blink() {
  caretShown_ = !caretShown_;
  show();
}

// --- The keyboard ---

void Input::selected(bool selected) {
  // Only asks for the change; selected_ itself follows in onSelect.
  if (selected != selected_) App::get().touches().select(selected ? &node() : nullptr);
}

void Input::onSelect(bool selected) {
  // Comes first, so that what was being composed is kept when the field is left. It may report
  // refused keys, which is why the report is taken back only afterwards.
  finishComposing();
  selected_ = selected;
  App::get().touches().refuses(false);
  if (selected) App::get().touches().buttonOfField(button_);
  if (selected && suggested_)
    mark(0, text_.size());
  else
    mark(caret_, caret_);
  // The old timer goes before a new one starts, so that two never blink against each other.
  // Marking has just made the caret visible.
  cancel(blinking_);
  if (selected) blinking_ = everyReal(kBlink, kBlink, {this, &Input::blink});
}

void Input::onKey(const KeyName& key) {
  if (!composing_.empty()) return;  // the input method uses the key
  constexpr std::string_view kMarks = "Shift+";
  const bool marks = key.starts_with(kMarks);
  const std::string_view way = std::string_view(key).substr(marks ? kMarks.size() : 0);
  const std::size_t before = previousCharacter(text_, caret_), after = nextCharacter(text_, caret_);
  // Both names refer to caret_ and otherEnd_ themselves and follow each move, so whether to leave
  // the selection is settled before anything moves.
  const auto [first, last] = std::minmax(caret_, otherEnd_);
  const bool leaves = first != last && !marks;  // to one end of what is selected
  // With bytes 2 to 5 marked, Left goes to 2 and Right to 5, instead of one character on from the
  // caret.
  if (way == "Left") go(leaves ? first : before, marks);
  if (way == "Right") go(leaves ? last : after, marks);
  if (way == "Home") go(0, marks);
  if (way == "End") go(text_.size(), marks);
  if (key == "Ctrl+A") mark(0, text_.size());
  if (key == "Ctrl+C" || key == "Ctrl+X") copy();
  if (key == "Ctrl+V") type(App::get().device().clipboard());
  const bool deletes = key == "Backspace" || key == "Delete";
  // With nothing marked, the neighbouring character is marked first and then deleted like any
  // selection. At the edge of the text nothing gets marked and the text stays.
  if (deletes && first == last) mark(caret_, key == "Backspace" ? before : after);
  // A secret field does not cut, since copy() would have kept nothing of it.
  if (deletes || (key == "Ctrl+X" && !secret_)) type("");
}

void Input::onSubmit() {
  // The text must be complete before the button's receivers read it.
  finishComposing();
  if (button_ && App::get().touches().reaches(*button_))
    for (const Handle<TouchTaker>& taker : button_->all<TouchTaker>()) taker->onClick();
}

}  // namespace engine

// Typing: the text, its caret, and what the input method is composing.
#include <algorithm>

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/core/utf8.h"
#include "engine/draw/writing.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {

constexpr const char* kLabel = "Label";
constexpr const char* kSecretDot = "●";
constexpr float kPlaceholderAlpha = 0.5F;
constexpr double kBlink = 0.5;
constexpr float kMargin = 12;  // between the frame and the text

std::size_t previousCharacter(std::string_view text, std::size_t at) {
  while (at > 0 && (text[--at] & 0xC0) == 0x80) {
  }
  return at;
}

std::size_t nextCharacter(std::string_view text, std::size_t at) {
  std::string_view rest = text.substr(at);
  if (!rest.empty()) takeCharacter(rest);
  return text.size() - rest.size();
}

std::string dots(std::string_view text) {
  std::string all;
  for (std::size_t i = characterCount(text); i > 0; --i) all += kSecretDot;
  return all;
}

}  // namespace

void Input::onCreate() {
  TouchTaker::onCreate();
  caret_ = text_.size();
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

void Input::text(std::string text) {
  if (limit_ > 0) text = cutToCharacters(text, static_cast<std::size_t>(limit_));
  const std::size_t end = text.size();
  set(std::move(text), end);
}

void Input::append(std::string_view text) {
  caret_ = text_.size();
  type(text);
}

void Input::type(std::string_view text) {
  if (limit_ > 0) {
    const std::size_t there = characterCount(text_), limit = static_cast<std::size_t>(limit_);
    text = cutToCharacters(text, limit - std::min(there, limit));
  }
  composing_.clear();
  std::string all = text_;
  all.insert(caret_, text);
  set(std::move(all), caret_ + text.size());
}

void Input::set(std::string text, std::size_t caret) {
  caret_ = caret;
  caretShown_ = true;
  const bool changes = text != text_;
  text_ = std::move(text);
  show();
  if (changes) change_(text_);
}

void Input::placeholder(std::string text) {
  placeholder_ = std::move(text);
  show();
}

void Input::composing(std::string text) {
  composing_ = std::move(text);
  show();
}

void Input::show() {
  const Handle<Label> label = this->label();
  if (!label) return;
  std::string before = text_.substr(0, caret_), after = text_.substr(caret_);
  if (secret_) {
    before = dots(before);
    after = dots(after);
  }
  before += composing_;
  const bool empty = before.empty() && after.empty();
  label->text(empty ? writing().shown(placeholder_) : before + after);
  label->alpha(empty ? kPlaceholderAlpha : 1);
  label->caret(selected_ && caretShown_ ? static_cast<int>(before.size()) : Label::kNoCaret);
}

void Input::selected(bool selected) {
  if (selected != selected_) App::get().touches().select(selected ? &node() : nullptr);
}

void Input::onSelect(bool selected) {
  selected_ = caretShown_ = selected;
  composing_.clear();
  cancel(blinking_);
  if (selected) blinking_ = everyReal(kBlink, kBlink, {this, &Input::blink});
  show();
}

void Input::blink() {
  caretShown_ = !caretShown_;
  show();
}

void Input::onKey(const KeyName& key) {
  if (!composing_.empty()) return;  // the input method uses the key
  const std::size_t before = previousCharacter(text_, caret_), after = nextCharacter(text_, caret_);
  if (key == "Left") set(text_, before);
  if (key == "Right") set(text_, after);
  if (key == "Home") set(text_, 0);
  if (key == "End") set(text_, text_.size());
  if (key == "Backspace") set(text_.substr(0, before) + text_.substr(caret_), before);
  if (key == "Delete") set(text_.substr(0, caret_) + text_.substr(after), caret_);
}

void Input::onSubmit() {
  submitted_(text_);
  selected(false);
}

}  // namespace engine

// Where touches go: components that take them, and the widgets that are one touch away.
#pragma once

#include <string>
#include <vector>

#include "engine/core/arg.h"
#include "engine/core/callback.h"
#include "engine/ui/label.h"
#include "engine/ui/widget.h"

namespace engine {

// The key names are those of the keyboard: "Return", "Escape", "A", "Left"...
using KeyName = std::string;

// Takes the events of its object. The topmost active object with an enabled TouchArea gets a touch
// alone; all takers on that object hear of it. A release reaches the object that was pressed. A
// touch that moved over 12 pixels is a drag and no click.
class TouchTaker : public Component {
 public:
  virtual void onPress(bool /*pressed*/) {}
  virtual void onClick() {}
  virtual void onDoubleClick() {}
  virtual void onHover(bool /*over*/) {}
  virtual void onSelect(bool /*selected*/) {}  // has the keyboard
  virtual void onScroll(float /*wheelDelta*/) {}
  virtual void onDragStart() {}
  virtual void onDrag(Vec2 /*delta*/) {}
  virtual void onDragOver(Node& /*dragged*/) {}  // something is dragged onto this object
  virtual void onDragOut(Node& /*dragged*/) {}
  virtual void onDragEnd() {}
  virtual void onDrop(Node& /*dragged*/) {}
  virtual void onKey(const KeyName& /*key*/) {}
  virtual void onTooltip(bool /*show*/) {}
  virtual void onSubmit() {}  // return key in an input field
  // Scroll views above the object take its drags and wheel when this is true.
  virtual bool passesDrags() const { return true; }
};

// The rectangle that can be touched: its own size, or that of the object's widget when 0 0.
class TouchArea : public Component {
 public:
  bool enabled() const { return enabled_; }
  void enabled(bool enabled) { enabled_ = enabled; }
  Vec2 size() const;
  void size(Vec2 size) { area_ = size; }
  Vec2 centre() const { return centre_; }
  void centre(Vec2 centre) { centre_ = centre; }
  int depth() const;  // that of the object's widget
  bool contains(Vec2 worldPoint) const;

  FIELDS(enabled_, area_, centre_)

 private:
  bool enabled_ = true;
  Vec2 area_, centre_;
};

// A picture with a caption that answers to a click; it gives way a little while pressed.
class Button : public TouchTaker {
 public:
  bool enabled() const { return enabled_; }  // disabled: grey, takes no touch
  void enabled(bool enabled);
  // Called after the click, in the order of adding. The same one is called once.
  void addClick(Callback<> handler);
  void removeClick(const Callback<>& handler);

  void onCreate() override;  // adds the touch area
  void onPress(bool pressed) override;
  void onClick() override;

  FIELDS(enabled_)

 private:
  bool enabled_ = true;
  std::vector<Callback<>> clicks_;
};

// On or off. Toggles of one group: at most one is on.
class Toggle : public TouchTaker {
 public:
  bool on() const { return on_; }
  void on(bool on);  // calls the change callback on both edges
  int group() const { return group_; }
  void group(int group) { group_ = group; }
  void onChange(Callback<bool> changed) { change_ = std::move(changed); }

  void onCreate() override;
  void onStart() override;
  void onClick() override;

  // shown: objects that are visible exactly while it is on
  FIELDS(on_, group_, mayAllBeOff_, shown_)

 private:
  bool on_ = false;
  int group_ = 0;
  bool mayAllBeOff_ = false;
  std::vector<Handle<Node>> shown_;
  Callback<bool> change_;
};

// A value from 0 to 1: a slider with a thumb, a progress bar without one, or a scroll bar.
class Slider : public TouchTaker {
 public:
  float value() const { return value_; }  // as set; drawn between 0 and 1
  void value(float value);
  float barSize() const { return barSize_; }  // share of a scroll bar's thumb
  void barSize(float share);
  int steps() const { return steps_; }  // 0 = any value
  void onChange(Callback<float> changed) { change_ = std::move(changed); }

  void onCreate() override;
  void onPress(bool pressed) override;
  void onDrag(Vec2 delta) override;
  bool passesDrags() const override { return false; }

  FIELDS(value_, barSize_, steps_, vertical_, foreground_, thumb_)

 private:
  float value_ = 0;
  float barSize_ = 0;
  int steps_ = 0;
  bool vertical_ = false;
  Handle<Widget> foreground_;
  Handle<Node> thumb_;
  Callback<float> change_;
};

// A line of text that is typed, also Chinese through the system's input method.
class Input : public TouchTaker {
 public:
  const std::string& text() const { return text_; }
  void text(std::string text);
  void append(std::string_view text);
  void placeholder(std::string text);
  bool selected() const { return selected_; }  // has the keyboard
  void selected(bool selected);
  void onChange(Callback<const std::string&> changed) { change_ = std::move(changed); }
  void onSubmitted(Callback<const std::string&> submitted) { submitted_ = std::move(submitted); }

  void onCreate() override;
  void onClick() override;
  void onSelect(bool selected) override;
  void onKey(const KeyName& key) override;
  // What the input method is composing, drawn behind the text.
  void composing(std::string text);

  // limit counts characters, 0 = none; secret shows dots
  FIELDS(text_, placeholder_, limit_, secret_, label_)

 private:
  std::string text_, placeholder_, composing_;
  int limit_ = 0;
  bool secret_ = false;
  bool selected_ = false;
  Handle<Label> label_;
  Callback<const std::string&> change_, submitted_;
};

}  // namespace engine

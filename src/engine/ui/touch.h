// Where touches go: components that take them, and the widgets that are one touch away.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {

class Label;

// The key names are those of the keyboard: "Return", "Escape", "A", "Left"...
using KeyName = std::string;

// Takes the events of its object. The topmost active object with an enabled TouchArea gets a touch
// alone; all takers on that object hear of it. A release reaches the object that was pressed. A
// touch that moved over 12 pixels is a drag and no click.
class TouchTaker : public Component {
 public:
  virtual void onPress(bool /*pressed*/) {}
  virtual void onClick() {}
  virtual void onDoubleClick() {}  // after the second onClick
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
  virtual void onSubmit() {}  // the return key
  // Scroll views above the object take its drags and wheel when this is true.
  virtual bool passesDrags() const { return true; }

  void onCreate() override;  // gives the object a touch area if it has none
};

// The rectangle that can be touched: the clip region of the panel or the rectangle of the widget on
// its object, else what the widgets below cover.
class TouchArea : public Component {
 public:
  ~TouchArea() override;
  bool enabled() const { return enabled_; }
  void enabled(bool enabled) { enabled_ = enabled; }
  Rect rect() const;  // in the object's coordinates
  // Whether a touch there reaches it: not where a panel above it clips.
  bool contains(Vec2 point) const;

  // All that are active in the scene, in no order.
  static const std::vector<TouchArea*>& shown();
  void onShow() override;
  void onHide() override;

  FIELDS(enabled_)

 private:
  bool enabled_ = true;
};

// Makes its picture look like something to press: it gives way a little under the finger, and
// is grey while disabled.
class Button : public TouchTaker {
 public:
  bool enabled() const { return enabled_; }  // disabled: takes no touch
  void enabled(bool enabled);

  void onCreate() override;
  void onPress(bool pressed) override;

  FIELDS(enabled_)

 private:
  bool enabled_ = true;
  Vec3 releasedScale_;
  bool pressed_ = false;
};

// On or off. Toggles of one group on a page: at most one is on.
class Toggle : public TouchTaker {
 public:
  bool on() const { return on_; }
  void on(bool on);
  int group() const { return group_; }  // 0 = none
  void group(int group) { group_ = group; }
  // On both edges, whoever sets it.
  void onChange(Callback<bool> changed) { change_ = std::move(changed); }

  void onCreate() override;
  void onClick() override;

  // shown: objects that are visible exactly while it is on
  FIELDS(on_, group_, mayAllBeOff_, shown_)

 private:
  void set(bool on);
  void showObjects();

  bool on_ = false;
  int group_ = 0;
  bool mayAllBeOff_ = false;
  std::vector<Handle<Node>> shown_;
  Callback<bool> change_;
};

// Moves its object with the finger.
class Draggable : public TouchTaker {
 public:
  void onDrag(Vec2 delta) override;
  bool passesDrags() const override { return false; }
};

// A line of text that is typed, also Chinese through the system's input method. It is shown by the
// object's child "Label". What is seen there counts, also when the input method has not finished
// it. The return key presses the button that "button" names, if a finger could. The field loses the
// keyboard then when something has come to lie above it.
class Input : public TouchTaker {
 public:
  const std::string& text() const { return text_; }
  void text(std::string text);         // the caret goes behind it
  void suggest(std::string text);      // the same, and whoever goes to the field writes over it
  void append(std::string_view text);  // as a whole, if the limit of characters leaves room
  void placeholder(std::string text);
  int limit() const { return limit_; }  // characters, 0 = no limit
  void limit(int characters) { limit_ = characters; }
  void bytes(int most) { bytes_ = most; }      // that it may have by typing, 0 = no limit
  bool selected() const { return selected_; }  // has the keyboard
  void selected(bool selected);
  // After every change, whoever makes it.
  void onChange(Callback<const std::string&> changed) { change_ = std::move(changed); }

  // --- Called by the touch handling ---
  void type(std::string_view text);  // at the caret, or in the place of what is selected
  void composing(std::string text);  // what the input method has not finished yet
  Vec2 typesAt() const;              // where the next character comes, in the world
  void onCreate() override;
  void onSelect(bool selected) override;
  void onPress(bool pressed) override;
  void onDrag(Vec2 delta) override;
  void onDoubleClick() override;
  void onKey(const KeyName& key) override;
  void onSubmit() override;
  bool passesDrags() const override { return false; }

  FIELDS(text_, placeholder_, limit_, bytes_, secret_, button_)

 private:
  void set(std::string text, std::size_t caret);
  void mark(std::size_t from, std::size_t to);  // the caret stands at its end
  void go(std::size_t to, bool marks);
  std::string_view marked() const;
  std::string_view cut(std::string_view more, std::string_view there) const;
  void copy() const;
  void finishComposing();
  std::size_t pointed() const;  // the byte that the finger is at
  void show();
  void blink();
  Handle<Label> label() const;

  std::string text_, placeholder_, composing_;
  int limit_ = 0, bytes_ = 0;
  bool secret_ = false;  // shows dots, and is never copied
  Handle<Node> button_;
  bool selected_ = false;
  bool suggested_ = false;  // the text is none of the player's own
  // Bytes of the text. What lies between the caret and the other end is selected.
  std::size_t caret_ = 0, otherEnd_ = 0, pressedAt_ = 0;
  bool caretShown_ = false;
  WaitId blinking_ = 0;
  Callback<const std::string&> change_;
};

}  // namespace engine

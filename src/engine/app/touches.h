// Turns pointer, wheel and keys into the events of the objects they meet.
#pragma once

#include <string>
#include <string_view>

#include "engine/ui/touch.h"

union SDL_Event;

namespace engine {

class World;

class Touches {
 public:
  explicit Touches(World& world);

  void event(const SDL_Event& event);     // from the window
  // The same by hand, for tests and flows; points in design coordinates.
  void press(Vec2 point);
  void move(Vec2 point);
  void release(Vec2 point);
  void wheel(Vec2 point, float delta);
  void key(const KeyName& key);
  void type(std::string_view text);
  void tap(Vec2 point) {
    press(point);
    release(point);
  }

  // What a touch at this point would reach, or none.
  Handle<Node> objectAt(Vec2 point) const;
  Handle<Node> selected() const { return selected_; }   // has the keyboard
  void select(Handle<Node> object);
  Vec2 pointer() const { return pointer_; }

 private:
  World& world_;
  Vec2 pointer_, pressedAt_, last_;
  Handle<Node> pressed_, selected_, hovered_, lastClicked_;
  double lastClickTime_ = -1;
  bool dragging_ = false;
};

}  // namespace engine

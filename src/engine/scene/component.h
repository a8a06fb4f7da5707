// What a scene object carries: behaviour with hooks, waits and routines of its own.
#pragma once

#include <string>

#include "engine/core/callback.h"
#include "engine/core/tracked.h"
#include "engine/scene/routine.h"

namespace engine {

class ComponentType;
class Node;
class World;

using WaitId = int;

// Override the hooks that you need; the others cost nothing. An error that leaves a hook is
// logged with the component's type, and the loop goes on with the next one.
class Component : public Tracked {
 public:
  // --- Hooks ---
  // While the object is made, also an inactive one; after everything that stands below it.
  virtual void onCreate() {}
  virtual void onStart() {}  // once, before the first frame or step in which it is active
  virtual void onShow() {}   // each time it becomes active in the scene
  virtual void onHide() {}   // each time it stops being active
  virtual void onFrame() {}  // every frame while active
  virtual void onStep() {}   // every fixed step while active
  virtual void onDestroy() {}
  virtual void onQuit() {}  // the application ends
  // An authored field was read from a template or copied; derived state can follow it.
  virtual void onFieldsSet() {}

  // --- The object that carries it ---
  Node& node() const { return *node_; }
  World& world() const;
  const std::string& name() const;  // the object's name
  bool active() const;              // the object and all above it are active

  // --- Waits: they go on while the object is hidden, and end with it ---
  WaitId after(double seconds, Callback<> then);
  WaitId every(double firstAfter, double interval, Callback<> call);
  // The same by the clock on the wall, whatever the game's speed.
  WaitId everyReal(double firstAfter, double interval, Callback<> call);
  void cancel(WaitId wait);
  void cancelWaits();
  // Runs a coroutine up to its first wait; it may co_await nextFrame() and seconds(n).
  WaitId run(Routine routine);

  // Destroys this component alone.
  void destroy();

 private:
  friend class Canvas;
  friend class Node;
  friend class TemplateBuilder;
  friend class Turns;
  Node* node_ = nullptr;  // set before onCreate; a component never outlives its object
  const ComponentType* type_ = nullptr;
  bool created_ = false;
  bool shown_ = false;  // between onShow and onHide
  bool started_ = false;
};

}  // namespace engine

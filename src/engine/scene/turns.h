// The inner part of the world: which components take part in a turn, waits, and the dead.
#pragma once

#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"

namespace engine {

class Canvas;

// Components to call each turn. May change while it is walked: new ones wait for the next turn.
class HookList {
 public:
  void add(Component& component) { list_.push_back(&component); }
  void remove(Component& component);
  template <class Call>
  void forEach(Call&& call) {
    walking_ = true;
    for (std::size_t i = 0, end = list_.size(); i < end; ++i)
      if (Component* component = list_[i]) call(*component);
    walking_ = false;
    if (holes_) std::erase(list_, nullptr);
    holes_ = false;
  }

 private:
  std::vector<Component*> list_;
  bool walking_ = false;
  bool holes_ = false;
};

class Turns {
 public:
  struct Waiting {
    Handle<Tracked> owner;
    double due = 0;         // given as seconds from now
    double interval = 0;    // 0 = once
    bool realTime = false;  // not sped up or slowed down with the game
    Callback<> call = {};
    std::shared_ptr<Routine> routine = {};
    WaitId id = 0;
  };

  Turns(World& world, Canvas& canvas) : world_(world), canvas_(canvas) {}

  // --- Changes of the tree ---
  void updateShown(Node& node);  // after active flags or parents changed
  void moved(Node& node);
  void reordered();
  void create(Component& component);
  Node& settle(Node::Owned made, Node& parent);  // gives it a parent and runs its creation hooks
  void destroy(Node& node);
  void destroy(Component& component);

  // --- Waits ---
  WaitId wait(Waiting waiting);
  void cancel(WaitId id);
  void cancelAll(const Tracked& owner);

  // --- A turn ---
  void step();
  void frame();
  void startNewcomers();
  void buryDead();
  void quit(Node& below);

 private:
  void runWaits();
  double runWait(const Waiting& waiting);  // when it is due again; below 0 = never
  bool somethingDue() const;
  double now(const Waiting& waiting) const;
  void show(Component& component, bool shown);
  void createBelow(Node& node);
  void dismiss(Node& node);  // out of all lists, destroy hooks, handles expire

  World& world_;
  Canvas& canvas_;
  HookList steps_, frames_;
  std::vector<Handle<Component>> newcomers_;
  std::vector<Waiting> waits_;
  WaitId lastWait_ = 0;
  std::vector<Node::Owned> dead_;
  std::vector<std::unique_ptr<Component>> deadComponents_;
};

}  // namespace engine

/*
 * Drives the hooks of components as nodes are created, shown, hidden and destroyed, and runs the
 * step and frame hooks and the waits that are due. A node that joins the tree gets its creation
 * hooks, then is shown; start hooks follow at the beginning of the next step or frame. Hooks may
 * change what is being walked, so removal goes in stages: list entries are blanked, owners move to
 * the dead lists, and buryDead frees the memory.
 */
#include "engine/scene/turns.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

namespace engine {

namespace {

// Runs one hook; what it raises is logged with the component's type and object.
template <class Call>
void hook(Component& component, const ComponentType& type, Call&& call) {
  try {
    call();
  } catch (...) {
    guarded(type.name() + " (" + component.name() + ")", [] { throw; });
  }
}

// Calls visit for each child or component, whose hooks may add and destroy others and themselves:
// one that has left its place makes room for the next.
template <class Owned, class Visit>
void forEach(const std::vector<Owned>& list, Visit visit) {
  // An index outlives a list that grows. With A, B and C, if A removes itself, B moves to place 0
  // and comes next without a step.
  for (std::size_t i = 0; i < list.size();) {
    auto* const current = list[i].get();
    visit(*current);
    if (i < list.size() && list[i].get() == current) ++i;
  }
}

}  // namespace

void HookList::remove(Component& component) {
  const auto found = std::ranges::find(list_, &component);
  if (found == list_.end()) return;
  // A walk goes by index, so erasing now would shift the rest and skip one; the null is swept when
  // the walk ends.
  if (walking_) {
    *found = nullptr;
    holes_ = true;
  } else {
    list_.erase(found);
  }
}

void Turns::moved(Node& node) {
  if (node.shown_) canvas_.moved(node);
}

void Turns::reordered() {
  canvas_.reordered();
}

void Turns::updateShown(Node& node) {
  const bool isRoot = &node == world_.root_.get() || &node == world_.kept_.get();
  const bool shown = node.active_ && (isRoot || (node.parent_ && node.parent_->shown_));
  const bool changed = node.shown_ != shown;
  node.shown_ = shown;
  forEach(node.components_, [&](Component& component) {
    // Compares with node.shown_ and not with the local value, because a hook may have changed it
    // meanwhile. A component still in its creation hook has created_ false and is passed over.
    if (component.created_ && component.shown_ != node.shown_) show(component, node.shown_);
  });
  if (changed) forEach(node.children_, [this](Node& child) { updateShown(child); });
}

void Turns::show(Component& component, bool shown) {
  const ComponentType& type = *component.type_;
  component.shown_ = shown;
  reordered();
  if (type.hasStep) shown ? steps_.add(component) : steps_.remove(component);
  if (type.hasFrame) shown ? frames_.add(component) : frames_.remove(component);
  if (shown && !component.started_) newcomers_.emplace_back(&component);
  if (shown) hook(component, type, [&] { component.onShow(); });
  if (!shown) hook(component, type, [&] { component.onHide(); });
}

void Turns::create(Component& component) {
  // Both calls share one guard: if onFieldsSet raises, onCreate is left out, yet the component
  // counts as created and gets onDestroy later.
  hook(component, *component.type_, [&] {
    component.onFieldsSet();
    component.onCreate();
  });
  component.created_ = true;
}

void Turns::createBelow(Node& node) {
  // Children first, so a parent's onCreate finds them created.
  forEach(node.children_, [this](Node& child) { createBelow(child); });
  forEach(node.components_, [this](Component& component) {
    if (!component.created_) create(component);
  });
}

Node& Turns::settle(Node::Owned made, Node& parent) {
  Node& node = *made;
  node.parent_ = &parent;
  parent.children_.push_back(std::move(made));
  reordered();
  createBelow(node);
  updateShown(node);
  return node;
}

void Turns::dismiss(Node& node) {
  forEach(node.children_, [this](Node& child) { dismiss(child); });
  forEach(node.components_, [this](Component& component) {
    if (component.shown_) show(component, false);
    if (component.created_) hook(component, *component.type_, [&] { component.onDestroy(); });
    component.created_ = false;
    component.expire();
  });
  node.shown_ = false;
  node.expire();
}

void Turns::destroy(Node& node) {
  if (!node.parent_) return;
  auto& siblings = node.parent_->children_;
  const auto self = std::ranges::find(siblings, &node, &Node::Owned::get);
  if (self == siblings.end()) return;
  // Ownership moves before the hooks run: a second destroy from a hook finds no entry and returns,
  // and the memory stays until buryDead, since the caller may be a hook of this very node.
  dead_.push_back(std::move(*self));
  siblings.erase(self);
  dismiss(node);
  // Kept until here so that the destroy hooks can still reach the parent.
  node.parent_ = nullptr;
  reordered();
}

void Turns::destroy(Component& component) {
  auto& siblings = component.node_->components_;
  const auto self = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
  if (self == siblings.end()) return;
  deadComponents_.push_back(std::move(*self));
  siblings.erase(self);
  if (component.shown_) show(component, false);
  if (component.created_) hook(component, *component.type_, [&] { component.onDestroy(); });
  component.expire();
}

WaitId Turns::wait(Waiting waiting) {
  waiting.id = ++lastWait_;
  waiting.due += now(waiting);
  waits_.push_back(std::move(waiting));
  return lastWait_;
}

// Clearing the owner ends the wait; the entry itself stays until runWaits sweeps, as this may be
// called while waits_ is walked.
void Turns::cancel(WaitId id) {
  for (Waiting& waiting : waits_)
    if (waiting.id == id) waiting.owner = nullptr;
}

void Turns::cancelAll(const Tracked& owner) {
  for (Waiting& waiting : waits_)
    if (waiting.owner.get() == &owner) waiting.owner = nullptr;
}

void Turns::runWaits() {
  if (!somethingDue()) return;
  // Waits may be added and cancelled by what runs here; new ones have their turn next time.
  for (std::size_t i = 0, end = waits_.size(); i < end; ++i)
    while (waits_[i].owner && waits_[i].due <= now(waits_[i])) {
      // A copy, since what runs may add waits and move the storage. An interval of 0.5 due at 1.0
      // catches up at 2.2 with calls for 1.0, 1.5 and 2.0, and is next due at 2.5.
      const Waiting current = waits_[i];
      const double next = runWait(current);
      if (next < 0) waits_[i].owner = nullptr;
      waits_[i].due = next;
      // A routine gets one step per frame; after nextFrame() it is due again at once and would
      // otherwise loop here without end.
      if (current.routine) break;
    }
  std::erase_if(waits_, [](const Waiting& waiting) { return !waiting.owner; });
}

double Turns::runWait(const Waiting& waiting) {
  if (!waiting.routine) {
    guarded(waiting.call.ownerName(), [&] { waiting.call(); });
    // Counts from the due time and not from now, so late frames do not shift the rhythm.
    return waiting.interval > 0 ? waiting.due + waiting.interval : -1;
  }
  Wait next;
  const bool fine = guarded("routine", [&] { next = waiting.routine->step(); });
  return fine && !waiting.routine->done() ? now(waiting) + next.seconds : -1;
}

bool Turns::somethingDue() const {
  return std::ranges::any_of(waits_, [&](const Waiting& waiting) {
    return !waiting.owner || waiting.due <= now(waiting);
  });
}

double Turns::now(const Waiting& waiting) const {
  return waiting.realTime ? world_.clock().realTime() : world_.clock().time();
}

void Turns::startNewcomers() {
  while (!newcomers_.empty()) {
    // Taken out whole because onStart may show more components, which the outer loop picks up. One
    // hidden before its start is skipped; show enters it again.
    for (const Handle<Component>& newcomer : std::exchange(newcomers_, {})) {
      if (!newcomer || newcomer->started_ || !newcomer->shown_) continue;
      newcomer->started_ = true;
      hook(*newcomer, *newcomer->type_, [&] { newcomer->onStart(); });
    }
  }
}

void Turns::step() {
  startNewcomers();
  steps_.forEach(
      [](Component& component) { hook(component, *component.type_, [&] { component.onStep(); }); });
}

void Turns::frame() {
  startNewcomers();
  frames_.forEach([](Component& component) {
    hook(component, *component.type_, [&] { component.onFrame(); });
  });
  runWaits();
}

void Turns::buryDead() {
  dead_.clear();
  deadComponents_.clear();
}

// Runs from the top down, unlike dismiss, and reaches hidden components too.
void Turns::quit(Node& below) {
  forEach(below.components_, [](Component& component) {
    hook(component, *component.type_, [&] { component.onQuit(); });
  });
  forEach(below.children_, [this](Node& child) { quit(child); });
}

}  // namespace engine

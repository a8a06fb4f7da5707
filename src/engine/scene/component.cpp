/*
 * Passes a component's questions on to the node that carries it, and its waits, routines and
 * destruction to the world's turns. Each wait is filed with this component as owner, the one thing
 * cancelWaits() hands over. Everything goes through node_, which is still null in the component's
 * constructor.
 */
#include "engine/scene/component.h"

#include "engine/core/log.h"
#include "engine/scene/node.h"
#include "engine/scene/turns.h"
#include "engine/scene/world.h"

namespace engine {

// The pointer leads into the map: adding other names leaves it valid, adding the same name again
// replaces the list behind it.
const std::vector<const ComponentType*>* ComponentTypes::find(std::string_view name) const {
  const auto found = byName_.find(name);
  return found == byName_.end() ? nullptr : &found->second;
}

World& Component::world() const {
  return node_->world();
}

const std::string& Component::name() const {
  return node_->name();
}

bool Component::active() const {
  return node_->activeInScene();
}

WaitId Component::after(double seconds, Callback<> then) {
  return world().turns_->wait({.owner = this, .due = seconds, .call = std::move(then)});
}

WaitId Component::every(double firstAfter, double interval, Callback<> call) {
  return world().turns_->wait(
      {.owner = this, .due = firstAfter, .interval = interval, .call = std::move(call)});
}

WaitId Component::everyReal(double firstAfter, double interval, Callback<> call) {
  return world().turns_->wait({.owner = this,
                               .due = firstAfter,
                               .interval = interval,
                               .realTime = true,
                               .call = std::move(call)});
}

void Component::cancel(WaitId wait) {
  world().turns_->cancel(wait);
}

void Component::cancelWaits() {
  world().turns_->cancelAll(*this);
}

// The first step runs inside this call. If guarded() reports failure or the routine is already
// done, nothing is filed and the id is 0. Otherwise the wait shares ownership, which keeps the
// coroutine alive after the return.
WaitId Component::run(Routine routine) {
  auto shared = std::make_shared<Routine>(std::move(routine));
  Wait first;
  if (!guarded(type_->name(), [&] { first = shared->step(); }) || shared->done()) return 0;
  return world().turns_->wait({.owner = this, .due = first.seconds, .routine = std::move(shared)});
}

void Component::destroy() {
  world().turns_->destroy(*this);
}

}  // namespace engine

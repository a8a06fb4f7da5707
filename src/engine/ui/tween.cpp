/*
 * Moves an object's position, scale, rotation or alpha between two values over time, singly or in
 * groups. Starting a tween only sets its direction, flag and clock; onFrame() then turns the time
 * passed into a share of the way, which progress() clamps and place() writes to the object. A
 * tween's ends are called from onFrame() alone, after the last value is placed. A group hangs a
 * listener on each member and counts them down to its own end.
 */
#include "engine/ui/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

namespace engine {

namespace {

// Fades go to the widget of an object, else to its panel; an object with neither gets a widget
// that shows nothing itself and fades what is below it.
Widget& fader(Node& node) {
  if (const Handle<Widget> widget = node.get<Widget>()) return *widget;
  auto& made = node.add<Widget>();
  made.size({0, 0});
  return made;
}

// Asking can change the object: with neither widget nor panel, fader() adds the widget already
// here. The choice must match that of fade(), so that both work on the same alpha.
float alphaOf(Node& node) {
  const Handle<Panel> panel = node.get<Panel>();
  return panel && !node.get<Widget>() ? panel->alpha() : fader(node).alpha();
}

void fade(Node& node, float alpha) {
  const Handle<Panel> panel = node.get<Panel>();
  if (panel && !node.get<Widget>())
    panel->alpha(alpha);
  else
    fader(node).alpha(alpha);
}

}  // namespace

void TweenEnds::remove(const Callback<>& ended) {
  while (ends_.remove({ended, true}) || ends_.remove({ended, false})) {
  }
}

void TweenEnds::call() {
  ends_.forEach([this](const End& end) {
    // Taken out before its call, so that a callback which adds itself again is not removed
    // afterwards.
    if (!end.everyRun) ends_.remove(end);
    guarded(end.call.ownerName(), [&] { end.call(); });
  });
}

void Tween::forward() {
  play(1);
}

void Tween::backward() {
  play(-1);
}

void Tween::restart() {
  // Without this, play() would return early on a running tween and the delay would not start anew.
  playing_ = false;
  progress(0);
  play(1);
}

void Tween::stop() {
  playing_ = false;
}

void Tween::play(int direction) {
  direction_ = direction;
  // Turning round in mid-run keeps the waited time and the clock, so there is no second delay.
  if (playing_) return;
  playing_ = true;
  waited_ = 0;
  lastTime_ = now();
}

void Tween::progress(float share) {
  progress_ = std::clamp(share, 0.0F, 1.0F);
  place();
}

void Tween::onEnd(Callback<> ended) {
  ends_.clear();
  if (ended) ends_.add(std::move(ended));
}

void Tween::onShow() {
  lastTime_ = now();
  if (playOnShow && from != to) restart();
}

void Tween::onFrame() {
  const double time = now();
  auto passed = static_cast<float>(time - std::exchange(lastTime_, time));
  if (!playing_) return;
  if (waited_ < delay) {
    waited_ += passed;
    if (waited_ < delay) return;
    // What is left over after the delay already moves: a delay of 0.5 with 0.52 waited gives 0.02.
    passed = waited_ - delay;
  }
  float reached = duration > 0 ? progress_ + direction_ * passed / duration : direction_;
  if (style == TweenStyle::Loop) {
    reached -= std::floor(reached);
  } else if (style == TweenStyle::PingPong) {
    // Turned back at both ends: the way there and back is 2 long.
    const float way = direction_ > 0 ? reached : 2 - reached;
    // At 1.25 on the way there, along is 1.25, so it turns back from 0.75. At -0.25 on the way
    // back, way is 2.25 and along 0.25, so it goes forward from 0.25.
    const float along = way - 2 * std::floor(way / 2);
    direction_ = along < 1 ? 1 : -1;
    reached = along < 1 ? along : 2 - along;
  }
  const bool over = style == TweenStyle::Once && (direction_ > 0 ? reached >= 1 : reached <= 0);
  // Cleared before the ends are called, so that one of them can start the tween again.
  if (over) playing_ = false;
  progress(reached);
  if (over) ends_.call();
}

void Tween::place() {
  Node& moves = target ? *target : node();
  const float share = easing.empty() ? progress_ : easing.at(progress_);
  const Vec3 value = from + (to - from) * share;
  switch (kind) {
    case TweenKind::Position:
      return moves.position(value);
    case TweenKind::Scale:
      return moves.scale(value);
    case TweenKind::Rotation:
      return moves.rotation(value);
    case TweenKind::Alpha:
      return fade(moves, value.x);
  }
}

double Tween::now() const {
  const Clock& clock = world().clock();
  return realTime ? clock.realTime() : clock.time();
}

Handle<Tween> Tween::of(const Node& node, TweenKind kind) {
  for (const Handle<Tween>& tween : node.all<Tween>())
    if (tween->kind == kind) return tween;
  return nullptr;
}

Tween& Tween::begin(Node& node, TweenKind kind, float duration, Vec3 to) {
  const Handle<Tween> there = of(node, kind);
  Tween& tween = there ? *there : node.add<Tween>();
  tween.stop();
  // A reused tween keeps its style, delay, easing, target and ends.
  tween.kind = kind;
  tween.duration = duration;
  tween.playOnShow = false;
  switch (kind) {
    case TweenKind::Position:
      tween.from = node.position();
      break;
    case TweenKind::Scale:
      tween.from = node.scale();
      break;
    case TweenKind::Rotation:
      tween.from = node.rotation();
      break;
    case TweenKind::Alpha:
      tween.from = {alphaOf(node), 0};
      break;
  }
  tween.to = to;
  tween.restart();
  return tween;
}

std::vector<Handle<Tween>> TweenGroup::members() const {
  auto all = (target ? *target : node()).allBelow<Tween>();
  std::erase_if(all, [this](const Handle<Tween>& tween) { return tween->group != group; });
  return all;
}

void TweenGroup::forward() {
  play(&Tween::forward);
}

void TweenGroup::backward() {
  play(&Tween::backward);
}

void TweenGroup::restart() {
  play(&Tween::restart);
}

void TweenGroup::stop() {
  running_ = 0;
  for (const Handle<Tween>& tween : members()) {
    tween->removeEnd({this, &TweenGroup::oneEnded});
    tween->stop();
  }
}

void TweenGroup::onEnd(Callback<> ended) {
  ends_.clear();
  if (ended) ends_.add(std::move(ended));
}

void TweenGroup::play(void (Tween::*start)()) {
  const auto all = members();
  running_ = static_cast<int>(all.size());
  // Without members nothing would count down, so the end comes at once.
  if (all.empty()) ends_.call();
  for (const Handle<Tween>& tween : all) {
    const Callback<> ended(this, &TweenGroup::oneEnded);
    // A group started again in mid-run must hold one listener on each tween, or one end could
    // count twice.
    tween->removeEnd(ended);
    tween->addEnd(ended, false);
    (*tween.*start)();
  }
}

void TweenGroup::oneEnded() {
  if (--running_ == 0) ends_.call();
}

}  // namespace engine

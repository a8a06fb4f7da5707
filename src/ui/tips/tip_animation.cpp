/*
 * Plays a template's steps in order: the end of each calls playNextStep, which restarts the next
 * child or, past the last one, calls ended_.
 */
#include "ui/tips/tip_animation.h"

#include "engine/scene/world.h"
#include "engine/ui/tween.h"

void TipUIAniTemplate::f_PlayAni(const std::string& name, Callback<> ended) {
  // The same name again reuses the steps, whose targets and end callbacks are already set; another
  // name replaces them.
  if (name != name_ || !steps_) {
    if (steps_) steps_->destroy();
    steps_ = world().create("UI/Animations/" + name, node());
    if (!steps_) return;
    name_ = name;
    for (const Handle<Tween>& tween : steps_->allBelow<Tween>()) tween->target = &node();
    for (const Handle<TweenGroup>& step : steps_->allBelow<TweenGroup>())
      step->onEnd({this, &TipUIAniTemplate::playNextStep});
  }
  for (const Handle<TweenGroup>& step : steps_->allBelow<TweenGroup>()) step->stop();
  ended_ = std::move(ended);
  next_ = 0;
  playNextStep();
}

void TipUIAniTemplate::playNextStep() {
  if (next_ < steps_->childCount())
    steps_->child(next_++)->get<TweenGroup>()->restart();
  else
    ended_();
}

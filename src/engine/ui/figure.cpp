#include "engine/ui/figure.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"
#include "engine/scene/world.h"
#include "engine/ui/puppets.h"

namespace engine {

namespace {

constexpr const char* kPlainFigure = "士兵";
constexpr const char* kPlainEffect = "flash";
constexpr const char* kEffectClip = "animation";
constexpr Vec2 kFigureSize{1.2F, 2};  // so that scales of 80 to 250 give 160 to 500 pixels
constexpr float kFade = 0.12F;        // seconds in which one animation gives way to the next

const Puppet& orPlain(const Puppet* found, const Puppet* plain) {
  static const Puppet nothing;
  return found ? *found : plain ? *plain : nothing;
}

// How far anything of it goes from one moment to the other, in its own units. What turns, grows or
// fades counts like a way that is seen as well.
float longestWay(const Puppet& puppet, const Puppet::Clip& clip, float from, float to) {
  constexpr float kReach = 40, kDegree = 0.0175F;
  const Puppet::Pose before = puppet.pose(&clip, from), now = puppet.pose(&clip, to);
  std::vector<float> ways(now.size());
  for (std::size_t i = 0; i < ways.size(); ++i) {
    const Puppet::Joint &a = before[i], &b = now[i];
    const float carried = puppet.bones[i].parent < 0 ? 0 : ways[puppet.bones[i].parent];
    ways[i] = carried + std::hypot(b.x - a.x, b.y - a.y) +
              kReach * (std::abs(b.turn - a.turn) * kDegree + std::abs(b.wide - a.wide) +
                        std::abs(b.high - a.high) + std::abs(b.alpha - a.alpha));
  }
  return ways.empty() ? 0 : std::ranges::max(ways);
}

// Nobody sees where a glow ends: it has gone some way before anything looks different. 0 for what
// has edges too.
float unseenWayOfGlows(const Puppet& puppet) {
  constexpr float kShare = 0.125F;  // of the smallest radius
  float smallest = kPuppetHeight;
  for (const Puppet::Part& part : puppet.parts)
    for (const auto& layer : part.layers)
      for (const Puppet::Shape& shape : layer) {
        if (shape.kind != Puppet::Shape::Kind::Glow) return 0;
        smallest = std::min(smallest, shape.size);
      }
  return smallest * kShare;
}

// How many frames a movement stays as it is. Those who stand and wait are drawn every second time,
// and what hardly moves still less often.
int framesToRest(const Widget& widget, const Puppet& puppet, const Puppet::Clip& clip, float time,
                 float passed) {
  constexpr float kCalm = 3, kUnseen = 1;  // units of the design
  constexpr int kMostFrames = 8;
  if (!clip.loops || clip.moodAt(time - passed) != clip.moodAt(time)) return 1;
  const float scale = widget.worldRect().height() / kPuppetHeight;
  const float way = scale * longestWay(puppet, clip, time - passed, time);
  const float unseen = std::max(kUnseen, scale * unseenWayOfGlows(puppet));
  int frames = way < kCalm ? 2 : 1;
  while (frames < kMostFrames && way * static_cast<float>(2 * frames) < unseen) frames *= 2;
  return frames;
}

}  // namespace

void PuppetWidget::sortingOrder(int order) {
  sortingOrder_ = order;
  world().canvas().reordered();
}

void PuppetWidget::onFieldsSet() {
  puppet_ = nullptr;
  Widget::onFieldsSet();
}

const Puppet& PuppetWidget::puppet() const {
  if (!puppet_) puppet_ = &find(Puppets::get());
  return *puppet_;
}

// What rests does so in the same frames, so that nothing has to be painted between. It shows the
// same moments each time it goes round, so that their pictures can be kept.
void PuppetWidget::moveOn(const Puppet::Clip& clip, float time, float passed) {
  constexpr double kFrame = 1.0 / 30;
  const int frames = framesToRest(*this, puppet(), clip, time, passed);
  if (frames == 1) return show(time);
  const Clock& clock = world().clock();
  const double step = frames * kFrame, late = std::fmod(clock.time(), step);
  if (late < clock.frameTime())
    show(static_cast<float>(std::floor((time - late) / step + 0.25) * step));
}

void PuppetWidget::drawMoment(Painter& painter, const Puppet::Moment& moment, bool grey) {
  const Rect where = localRect();
  const float scale = where.height() / kPuppetHeight;
  const Vec2 origin{where.centre().x, puppet().centred ? where.centre().y : where.bottom};
  painter.push(Matrix::place(origin, 0, {scale, scale}));
  puppet().draw(painter, moment, {color_, grey});
  painter.pop();
}

Figure::Figure() {
  size_ = kFigureSize;
  pivot_ = Pivot::Bottom;
}

bool Figure::known(std::string_view name) {
  return Puppets::get().figure(name) != nullptr;
}

const Puppet& Figure::find(Puppets& all) const {
  return orPlain(all.figure(figure_), all.figure(kPlainFigure));
}

void Figure::figure(std::string name) {
  figure_ = std::move(name);
  before_.clear();
  onFieldsSet();
}

bool Figure::hasAnimation(std::string_view name) const {
  return puppet().clip(name) != nullptr;
}

float Figure::animationLength(std::string_view name) const {
  const Puppet::Clip* clip = puppet().clip(name);
  return clip ? clip->length : 0;
}

bool Figure::knows(const std::string& animation) const {
  if (animation.empty() || hasAnimation(animation)) return true;
  logWarning("图形“" + figure_ + "”没有动作：" + animation);
  return false;
}

bool Figure::play(std::string animation, bool loop) {
  if (!knows(animation)) return false;
  next_.clear();
  begin(std::move(animation), loop);
  return true;
}

void Figure::then(std::string animation, bool loop, float delay) {
  if (knows(animation)) next_.push_back({std::move(animation), loop, delay});
}

void Figure::begin(std::string animation, bool loop) {
  // Who has not moved yet comes from nowhere: at rest, all lights of an effect would be on.
  before_ = puppet().clip(playing_) ? pose() : Puppet::Pose{};
  playing_ = std::move(animation);
  loop_ = loop;
  time_ = played_ = 0;
  nextEvent_ = 0;
  over_ = false;
  ++begun_;
  show(time_);
}

void Figure::grey(bool grey) {
  grey_ = grey;
  changed();
}

void Figure::onFrame() {
  const Puppet::Clip* clip = puppet().clip(playing_);
  if (!clip) return;
  const float passed = static_cast<float>(world().clock().frameTime()) * speed_;
  played_ += passed;
  if (!over_) {
    time_ += passed;
    const bool isFading = !before_.empty() && played_ < 2 * kFade;
    if (isFading)
      show(time_);
    else
      moveOn(*clip, time_, passed);
  }
  // One frame may reach over several passes and follow-ups.
  while (clip && callEvents(*clip) && passOver(*clip)) clip = puppet().clip(playing_);
}

// False when a receiver began another animation, hid the figure or destroyed it.
bool Figure::callEvents(const Puppet::Clip& clip) {
  const Handle<Figure> self(this);
  const int begun = begun_;
  while (nextEvent_ < clip.events.size() && clip.events[nextEvent_].first <= time_) {
    const FigureEvent& event = clip.events[nextEvent_++].second;
    guarded(event_.ownerName(), [&] { event_(event); });
    if (!self || begun != begun_ || !active()) return false;
  }
  return true;
}

// Ends the pass when its time is up; true when another one has begun.
bool Figure::passOver(const Puppet::Clip& clip) {
  const bool ends = time_ >= clip.length;
  if (!next_.empty()) {
    const Next next = next_.front();
    if (next.delay > 0 ? played_ >= next.delay : ends || over_) {
      const float late = next.delay > 0 ? played_ - next.delay : time_ - clip.length;
      next_.erase(next_.begin());
      begin(next.animation, next.loop);
      time_ = played_ = late;
      show(time_);
      return true;
    }
  }
  if (!ends || over_) return false;
  if (loop_) {
    time_ -= clip.length;
    nextEvent_ = 0;
    return true;
  }
  over_ = true;
  guarded(ended_.ownerName(), [&] { ended_(std::string(playing_)); });
  return false;
}

Puppet::Pose Figure::pose() const {
  const Puppet::Pose now = puppet().pose(puppet().clip(playing_), shownTime_);
  return before_.empty() ? now : Puppet::between(before_, now, std::min(played_ / kFade, 1.0F));
}

void Figure::draw(Painter& painter) {
  PuppetWidget::drawMoment(painter, {puppet().clip(playing_), shownTime_, pose()}, grey_);
}

Effect::Effect() {
  size_ = {kPuppetHeight, kPuppetHeight};
}

bool Effect::known(std::string_view name) {
  return Puppets::get().effect(name) != nullptr;
}

const Puppet& Effect::find(Puppets& all) const {
  return orPlain(all.effect(effect_), all.effect(kPlainEffect));
}

void Effect::effect(std::string name) {
  effect_ = std::move(name);
  time_ = shownTime_ = 0;
  onFieldsSet();
}

void Effect::onShow() {
  time_ = 0;
  show(time_);
}

void Effect::onFrame() {
  const Puppet::Clip* clip = puppet().clip(kEffectClip);
  const auto passed = static_cast<float>(world().clock().frameTime());
  const bool isOver = clip && !clip->loops && time_ >= clip->length;
  if (clip && !isOver) moveOn(*clip, clip->passTime(time_), passed);
  time_ += passed;
  if (life_ <= 0 && clip && clip->loops) time_ = clip->passTime(time_);  // stays exact for weeks
  if (life_ > 0 && time_ >= life_) node().active(false);
}

void Effect::draw(Painter& painter) {
  if (const Puppet::Clip* clip = puppet().clip(kEffectClip))
    PuppetWidget::drawMoment(painter, {clip, shownTime_, puppet().pose(clip, shownTime_)}, false);
}

}  // namespace engine

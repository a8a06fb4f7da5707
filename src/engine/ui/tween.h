// Values that move by themselves: position, scale, rotation and alpha of an object.
#pragma once

#include "engine/core/callback.h"
#include "engine/core/curve.h"
#include "engine/core/listeners.h"
#include "engine/core/vec.h"
#include "engine/scene/component.h"

namespace engine {

enum class TweenKind { Position, Scale, Rotation, Alpha };
constexpr const char* enumNames(TweenKind) {
  return "position scale rotation alpha";
}

enum class TweenStyle { Once, Loop, PingPong };
constexpr const char* enumNames(TweenStyle) {
  return "once loop ping-pong";
}

// What is called at the end of a run, in the order of adding.
class TweenEnds {
 public:
  void add(Callback<> ended, bool everyRun = true) { ends_.add({std::move(ended), everyRun}); }
  void remove(const Callback<>& ended);
  void clear() { ends_.clear(); }
  void call();

 private:
  struct End {
    Callback<> call;
    bool everyRun;
    friend bool operator==(const End&, const End&) = default;
  };
  // One that is added while the ends are called waits for the next run.
  static constexpr ListenerRule kRule{false, Removal::Now, true};
  ListenerList<End, kRule> ends_;
};

// Plays from its start each time it is shown, unless told to wait. One that leads nowhere (from
// equals to, as when code has just added it) waits too. Several of them can lie on one object.
// A run ends once, however often it was turned round on its way.
class Tween : public Component {
 public:
  TweenKind kind = TweenKind::Position;
  TweenStyle style = TweenStyle::Once;
  Vec3 from, to;  // rotation may go past 360 degrees; alpha has it in x
  float duration = 1;
  float delay = 0;  // before each run
  int group = 0;
  bool playOnShow = true;
  bool realTime = false;  // not slowed down with the game
  Curve easing;           // share of the way by share of the time; none = straight
  Handle<Node> target;    // what it moves; none = its own object

  void forward();   // from where it is to the end
  void backward();  // from where it is to the start
  void restart();   // forward from the start, where it puts the object at once
  void stop();      // stays where it is
  bool playing() const { return playing_; }
  float progress() const { return progress_; }  // share of the time, 0 to 1
  void progress(float share);                   // puts the object there at once

  void onEnd(Callback<> ended);  // the only one from now on; none clears
  void addEnd(Callback<> ended, bool everyRun = true) { ends_.add(std::move(ended), everyRun); }
  void removeEnd(const Callback<>& ended) { ends_.remove(ended); }

  void onShow() override;
  void onFrame() override;

  // The object's tween of this kind, or none.
  static Handle<Tween> of(const Node& node, TweenKind kind);
  // The same, made when missing, and started from where the object is. Alpha takes x of the end.
  static Tween& begin(Node& node, TweenKind kind, float duration, Vec3 to);

  FIELDS(kind, style, from, to, duration, delay, group, playOnShow, realTime, easing, target)

 private:
  void play(int direction);
  void place();
  double now() const;

  float progress_ = 0;
  float waited_ = 0;
  int direction_ = 1;
  bool playing_ = false;
  double lastTime_ = 0;
  TweenEnds ends_;
};

// Plays all tweens of one group on an object and below it as one.
class TweenGroup : public Component {
 public:
  int group = 0;
  Handle<Node> target;  // none = its own object

  void forward();
  void backward();
  void restart();
  void stop();
  bool playing() const { return running_ > 0; }
  // Once a run, when the last of them has ended. Tweens that go round for ever end none.
  void onEnd(Callback<> ended);
  void addEnd(Callback<> ended, bool everyRun = true) { ends_.add(std::move(ended), everyRun); }

  FIELDS(group, target)

 private:
  std::vector<Handle<Tween>> members() const;
  void play(void (Tween::*start)());
  void oneEnded();

  int running_ = 0;
  TweenEnds ends_;
};

}  // namespace engine

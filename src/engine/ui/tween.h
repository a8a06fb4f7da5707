// Values that move by themselves: position, scale, rotation, colour and alpha of an object.
#pragma once

#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/vec.h"
#include "engine/scene/component.h"

namespace engine {

enum class TweenKind { Position, Scale, Rotation, Color, Alpha };
constexpr const char* enumNames(TweenKind) { return "position scale rotation color alpha"; }

enum class TweenStyle { Once, Loop, PingPong };
constexpr const char* enumNames(TweenStyle) { return "once loop ping-pong"; }

// Plays when switched on, unless told to wait. Several of them can lie on one object.
class Tween : public Component {
 public:
  TweenKind kind = TweenKind::Position;
  TweenStyle style = TweenStyle::Once;
  Vec3 from, to;                        // alpha: x; colours have fields of their own
  Color fromColor, toColor;
  float duration = 1;
  float delay = 0;
  int group = 0;
  bool playOnShow = true;
  bool realTime = false;                // not slowed down with the game
  std::vector<Vec2> easing;             // keys (share of time, share of way); none = straight

  void forward();                       // from where it is to the end
  void backward();
  void restart();                       // forward from the start
  void stop();                          // stays where it is
  bool playing() const { return playing_; }
  float progress() const { return progress_; }     // 0 to 1
  void progress(float share);                      // puts it there at once
  // Called once when a run is over, in the order they were added.
  void addEnd(Callback<> ended, bool everyRun = true);
  void removeEnd(const Callback<>& ended);
  void onMove(Callback<float> moved) { moved_ = std::move(moved); }  // every frame

  void onShow() override;
  void onFrame() override;

  // Makes or reuses the object's tween of a kind and starts it from where the object is.
  static Tween& begin(Node& node, TweenKind kind, float duration, Vec3 to);

  FIELDS(kind, style, from, to, fromColor, toColor, duration, delay, group, playOnShow, realTime,
         easing)

 private:
  struct End {
    Callback<> call;
    bool everyRun;
  };
  void place();

  float progress_ = 0;
  float waited_ = 0;
  int direction_ = 1;
  bool playing_ = false;
  std::vector<End> ends_;
  Callback<float> moved_;
};

}  // namespace engine

// Hero figures and effects: jointed puppets with named animations, and short-lived effects.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/ui/puppet.h"
#include "engine/ui/widget.h"

namespace engine {

class Puppets;  // ui/puppets.h

// What figures and effects share: the puppet that they show, and an order of their own.
class PuppetWidget : public Widget {
 public:
  int sortingOrder() const override { return sortingOrder_; }  // counts like a panel's
  void sortingOrder(int order);

  void onFieldsSet() override;

  FIELDS_AFTER(Widget, sortingOrder_)

 protected:
  virtual const Puppet& find(Puppets& all) const = 0;
  const Puppet& puppet() const;
  // Shows this moment of the movement, or the one that is due where it hardly moves.
  void show(float time) { set(shownTime_, time); }
  void moveOn(const Puppet::Clip& clip, float time, float passed);
  // As high as the widget; feet stand on its lower edge.
  void drawMoment(Painter& painter, const Puppet::Moment& moment, bool grey);

  float shownTime_ = 0;

 private:
  int sortingOrder_ = 0;
  mutable const Puppet* puppet_ = nullptr;
};

// Plays one animation at a time on track 0: "Stand", "Behit", "Skill_1" to "Skill_4", "Dead",
// "Walk", "Win", "animation". Figures are text files below assets/Figures; effects can be played as
// figures too and then surround who stands there. A figure is as high as its size says, 2 by
// itself, so that an object of scale 150 shows it 300 high; its feet are at the object's position,
// and it looks to the left.
class Figure : public PuppetWidget {
 public:
  Figure();
  static bool known(std::string_view name);
  const std::string& figure() const { return figure_; }
  void figure(std::string name);  // an unknown one looks like the plain soldier
  bool hasAnimation(std::string_view name) const;
  // Starts it from the beginning; false, with a warning line, when the figure has none such. An
  // empty name stops it at rest.
  bool play(std::string animation, bool loop);
  // Follows the last one asked for: when that is over (a loop after its pass), or this many seconds
  // after it began.
  void then(std::string animation, bool loop, float delay = 0);
  const std::string& playing() const { return playing_; }
  float animationLength(std::string_view name) const;  // 0 when there is none such
  float speed() const { return speed_; }
  void speed(float factor) { speed_ = factor; }
  bool grey() const { return grey_; }
  void grey(bool grey);

  // On the main thread while it plays, each once a pass, also when a frame skips its moment.
  void onEvent(Callback<const FigureEvent&> event) { event_ = std::move(event); }
  // When an animation that is no loop has ended.
  void onEnded(Callback<const std::string&> ended) { ended_ = std::move(ended); }

  bool livens() const override { return true; }
  void onFrame() override;
  void draw(Painter& painter) override;

  FIELDS_AFTER(PuppetWidget, figure_, playing_, loop_, speed_, grey_)

 private:
  struct Next {
    std::string animation;
    bool loop;
    float delay;
  };
  const Puppet& find(Puppets& all) const override;
  bool knows(const std::string& animation) const;  // a warning line when not
  Puppet::Pose pose() const;
  void begin(std::string animation, bool loop);
  bool callEvents(const Puppet::Clip& clip);
  bool passOver(const Puppet::Clip& clip);

  std::string figure_;
  std::string playing_ = "Stand";
  bool loop_ = true;
  float speed_ = 1;
  bool grey_ = false;

  float time_ = 0;             // within the pass
  float played_ = 0;           // since the animation began
  std::size_t nextEvent_ = 0;  // of this pass
  bool over_ = false;          // a single pass has ended
  int begun_ = 0;              // how many animations did
  std::vector<Next> next_;
  Puppet::Pose before_;  // where the last animation was left; fades out
  Callback<const FigureEvent&> event_;
  Callback<const std::string&> ended_;
};

// A named effect that starts again whenever it is shown again, and hides after its life time.
// Effects are text files below assets/Effects, drawn around the object's position.
class Effect : public PuppetWidget {
 public:
  Effect();
  static bool known(std::string_view name);
  const std::string& effect() const { return effect_; }
  void effect(std::string name);        // an unknown one is a small flash
  float life() const { return life_; }  // seconds; 0 = until hidden
  void life(float seconds) { life_ = seconds; }

  void onShow() override;
  void onFrame() override;
  void draw(Painter& painter) override;

  FIELDS_AFTER(PuppetWidget, effect_, life_)

 private:
  const Puppet& find(Puppets& all) const override;

  std::string effect_;
  float life_ = 0;
  float time_ = 0;
};

}  // namespace engine

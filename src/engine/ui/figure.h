// Hero figures and effects: jointed puppets with named animations, and short-lived effects.
#pragma once

#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/ui/widget.h"

namespace engine {

// An event that an animation carries at one of its moments ("hit", 1, "magic_12").
struct FigureEvent {
  std::string name;
  int number = 0;
  std::string text;
};

// Plays one animation at a time on track 0: "Stand", "Behit", "Skill_1" to "Skill_4", "Dead",
// "Walk", "Win", "animation". Figures are text files below assets/Figures.
class Figure : public Widget {
 public:
  const std::string& figure() const { return figure_; }
  void figure(std::string name);                   // an unknown one looks like the plain soldier
  bool hasAnimation(std::string_view name) const;
  // Starts it from the beginning; false, with a warning line, when the figure has none such.
  bool play(std::string animation, bool loop);
  void then(std::string animation, bool loop, float delay = 0);   // follows the running one
  const std::string& playing() const { return playing_; }
  float animationLength(std::string_view name) const;
  float speed() const { return speed_; }
  void speed(float factor) { speed_ = factor; }
  bool grey() const { return grey_; }
  void grey(bool grey);
  int sortingOrder() const { return sortingOrder_; }              // counts like a panel's
  void sortingOrder(int order);

  // On the main thread while it plays.
  void onEvent(Callback<const FigureEvent&> event) { event_ = std::move(event); }
  void onEnded(Callback<const std::string&> ended) { ended_ = std::move(ended); }

  void onFrame() override;
  void draw(Painter& painter) override;

  FIELDS_AFTER(Widget, figure_, playing_, loop_, speed_, grey_, sortingOrder_)

 private:
  struct Next {
    std::string animation;
    bool loop;
    float delay;
  };
  std::string figure_;
  std::string playing_ = "Stand";
  bool loop_ = true;
  float speed_ = 1;
  bool grey_ = false;
  int sortingOrder_ = 0;
  float time_ = 0;
  std::vector<Next> next_;
  Callback<const FigureEvent&> event_;
  Callback<const std::string&> ended_;
};

// A named effect that starts again whenever it is shown again, and hides after its life time.
class Effect : public Widget {
 public:
  const std::string& effect() const { return effect_; }
  void effect(std::string name);
  float life() const { return life_; }             // seconds; 0 = until hidden
  void life(float seconds) { life_ = seconds; }
  int sortingOrder() const { return sortingOrder_; }
  void sortingOrder(int order);

  void onShow() override;
  void onFrame() override;
  void draw(Painter& painter) override;

  FIELDS_AFTER(Widget, effect_, life_, sortingOrder_)

 private:
  std::string effect_;
  float life_ = 0;
  int sortingOrder_ = 0;
  float time_ = 0;
};

}  // namespace engine

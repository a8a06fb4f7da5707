// Plays a figure of a fight, be it a hero or an effect, and hands on what its animations tell.
#pragma once

#include <string>

#include "engine/ui/figure.h"
#include "framework/engine.h"

class CharActionController : public Component {
 public:
  using Event = Callback<const std::string&>;

  // The owner hears of "OnPlaySound", "OnCreateMagicBall", "OnCreateMagicHarm", "OnOpenBg",
  // "OnCloseBg" and "Skill_Complete". The last one also comes when an animation ends without it, so
  // that nobody waits for ever.
  void f_Init(const Handle<Figure>& figure, Event Callback_Event);
  const Handle<Figure>& f_GetFigure() const { return figure_; }

  void f_PlayStand() { play("Stand", true); }
  void f_PlayDead() { play("Dead", false); }
  void f_PlayBeAttack();              // starts anew each time
  void f_PlaySkill(int iMagicIndex);  // 0 to 3
  void f_PlayMagic() { playToItsEnd("animation"); }

  void timeScale(float factor) { figure_->speed(factor); }

  // What has the higher order lies above. Those who stand in one line have 0, 1 and 2 as iDepth.
  void f_SetDepthForOther(int iDepth) { figure_->sortingOrder(iDepth + 50); }
  void f_SetDepthForBeAttack(int iDepth) { figure_->sortingOrder(iDepth + 90); }
  void f_SetDepthForAttack() { figure_->sortingOrder(100); }
  int f_GetDepth() const { return figure_->sortingOrder(); }

  static void f_PlaySound(const std::string& name, float pitch);

 private:
  void play(const std::string& animation, bool loop);
  void playToItsEnd(const std::string& animation);
  void onFigureEvent(const FigureEvent& event);
  void complete();

  Handle<Figure> figure_;
  Event event_;
  bool isUnderWay_ = false;  // a skill or effect that has not said that it is complete
};

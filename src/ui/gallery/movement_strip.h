// One movement of a figure or effect at several moments, side by side:
// tests/flows/battle/movements.flow
#pragma once

#include "engine/ui/figure.h"
#include "framework/engine.h"

// A second after it is shown, each copy has come as far as its place in the row and stands still,
// the last one at the end of the movement.
//   <node class="MovementStrip" m_figure="关羽" m_movement="Skill_1"/>
class MovementStrip : public Component {
 public:
  void onShow() override;
  void onFrame() override;

  std::string m_figure, m_movement;
  int m_moments = 10;
  float m_distance = 1.95F;
  FIELDS(m_figure, m_movement, m_moments, m_distance)

 private:
  std::vector<Handle<Figure>> copies_;
  double left_ = 0;  // seconds until they stand still
};

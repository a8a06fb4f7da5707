// Darkens the field while a skill is played, all but those whom it concerns.
#pragma once

#include "engine/scene/component.h"
#include "framework/engine.h"

class BattleMaskBG : public Component {
 public:
  void f_Open();
  void f_Close();
};

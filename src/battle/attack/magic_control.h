// An effect on somebody who is hit. Its animation says when the damage comes.
#pragma once

#include "battle/units/char_action_controller.h"

class MagicControl : public Component {
 public:
  // Around who stands there. Harm is called for each piece of the damage.
  void f_Create(Vec3 Pos, Callback<> CallBack_MagicHarm);

 private:
  void Callback_Event(const std::string& event);
  void AutoDestory();

  Callback<> harm_;
  bool isDestory_ = false;  // it is going to be
};

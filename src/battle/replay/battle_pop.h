// Shakes the field from side to side, or up and down, while an animation asks for it.
#pragma once

#include "engine/ui/tween.h"
#include "framework/engine.h"

class BattlePop : public Component {
 public:
  void f_Destory();  // still, and no more of it

  void onStart() override;

  Handle<Tween> m_BattlePopW, m_BattlePopH;
  FIELDS(m_BattlePopW, m_BattlePopH)

 private:
  static void close(Tween& pop);
};

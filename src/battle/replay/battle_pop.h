// Shakes the field, from side to side or up and down.
#pragma once

#include "engine/ui/tween.h"
#include "framework/engine.h"

class BattlePop : public Component {
 public:
  void f_Shake();    // once; animations ask by events for as long as they need
  void f_Destory();  // still, and no more of it

  void onStart() override;

  Handle<Tween> m_BattlePopW, m_BattlePopH;
  FIELDS(m_BattlePopW, m_BattlePopH)

 private:
  static void close(Tween& pop);
};

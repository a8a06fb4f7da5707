/*
 * Shakes the field with two tweens, started and stopped by events or, for a fifth of a second, by
 * f_Shake.
 */
#include "battle/replay/battle_pop.h"

#include "engine/scene/node.h"
#include "framework/game/events.h"

void BattlePop::onStart() {
  const auto listen = [this](const char* opened, const char* closed, const Handle<Tween>& pop) {
    uiEvents().f_AddListener(opened, {this, [pop] { pop->restart(); }});
    uiEvents().f_AddListener(closed, {this, [pop] { close(*pop); }});
  };
  listen(UIMessageDef::UI_BattlePopOpenW, UIMessageDef::UI_BattlePopCloseW, m_BattlePopW);
  listen(UIMessageDef::UI_BattlePopOpenH, UIMessageDef::UI_BattlePopCloseH, m_BattlePopH);
}

void BattlePop::close(Tween& pop) {
  pop.stop();
  // A tween stopped halfway would leave the field off its place.
  pop.node().position({});
}

void BattlePop::f_Shake() {
  constexpr double kSeconds = 0.2;
  // A shake that is already running is not cut short by the timer below.
  if (m_BattlePopH->playing()) return;
  m_BattlePopH->restart();
  after(kSeconds, {this, [this] { close(*m_BattlePopH); }});
}

void BattlePop::f_Destory() {
  close(*m_BattlePopW);
  close(*m_BattlePopH);
  destroy();
}

/*
 * Runs one hit effect from its placing on the field to its removal. f_Create hooks Callback_Event
 * to the animation, whose events first pass damage on through harm_ and then report the end, which
 * starts the wait for AutoDestory.
 */
#include "battle/attack/magic_control.h"

#include "battle/replay/battle_manager.h"
#include "framework/events/time_event.h"
#include "framework/util/message_box.h"
#include "services/resource_manager.h"

namespace {

constexpr double kFadesAfter = 0.5;  // seconds behind its end

}  // namespace

void MagicControl::f_Create(Vec3 Pos, Callback<> CallBack_MagicHarm) {
  BattleManager& battle = BattleManager::GetInstance();
  node().parent(*battle.m_Fighters);
  node().scale(1);
  node().position(Pos);
  harm_ = std::move(CallBack_MagicHarm);
  // Left true from an earlier run, this would turn the next end into a mere report, and the node
  // would stay.
  isDestory_ = false;
  auto& action = node().getOrAdd<CharActionController>();
  action.f_Init(node().get<Figure>(), {this, &MagicControl::Callback_Event});
  action.f_SetDepthForAttack();
  action.timeScale(battle.f_GetTimeScale());
  action.f_PlayMagic();
}

void MagicControl::Callback_Event(const std::string& event) {
  if (event == "OnCreateMagicHarm") return harm_();
  if (event != "Skill_Complete") return;
  harm_ = {};
  // A second end must not start a second timer, which would give the same node back twice.
  if (isDestory_) return MessageBox::DEBUG("特效里存在重复的Skill_Complete指令 {0}", node().name());
  isDestory_ = true;
  ccTimeEvent::GetInstance().f_RegEvent(kFadesAfter, false, {}, {this, &MagicControl::AutoDestory});
}

void MagicControl::AutoDestory() {
  resources().f_DestorySD(&node());
}

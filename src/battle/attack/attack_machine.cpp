/*
 * Drives one unit through an attack and reports once when it is over. f_Attacking stores the
 * attack and enters the first state; after that the states and the events of the animation call
 * f_Change to move on. The states share the attack, the skill slot and the darkened background
 * through this object. Callback_AttackEnd closes the normal course, and f_Leave alone is enough
 * when the unit has died.
 */
#include "battle/attack/attack_machine.h"

#include <utility>

#include "battle/attack/attack_hit.h"
#include "battle/attack/skill_slots.h"
#include "battle/replay/battle_manager.h"
#include "framework/util/message_box.h"
#include "tables/prefs/local_data_manager.h"

namespace {

// Hit points that change before or after the blow.
void showHp(RoleControl& unit, RoleAttack::Hit& hit) {
  // The full amount is shown at once, so nothing of this hit is left for later pieces.
  hit.left = 0;
  unit.f_BeAttack(hit.m_iHp, hit.m_iCirt, false);
  BattleManager::GetInstance().f_HitShown();
}

// The anger byte of a hit holds the new anger, or the change and the new anger as digits.
void showAnger(RoleControl& unit, int digits) {
  // As an example, 123 is a loss of 2 that leaves 3, and 245 a gain of 4 that leaves 5. A plain 4
  // just sets the anger to 4.
  const bool isLoss = digits > 100 && digits < 200;
  const bool isGain = digits > 200;
  if (!isLoss && !isGain) return unit.f_SetMP(digits, 0, EM_BattleMpType::Default);
  unit.f_SetMP(digits % 10, digits % 100 / 10,
               isGain ? EM_BattleMpType::Add : EM_BattleMpType::Lost);
}

}  // namespace

AttackMachine::AttackMachine(RoleControl& role)
    : role_(role),
      wait_(std::make_shared<AttackWait>(*this)),
      cast_(std::make_shared<AttackC>(*this)),
      hits_(std::make_shared<AttackH>(*this)),
      machine_(wait_) {
  // The waiting, casting and hitting states are also kept as members, because they are compared or
  // called directly. The others are reached by id alone.
  machine_.f_RegState(std::make_shared<AttackStart>(*this));
  machine_.f_RegState(cast_);
  machine_.f_RegState(hits_);
  machine_.f_RegState(std::make_shared<AttackEnd>(*this));
  machine_.f_RegState(std::make_shared<AttackSkill3MV>(*this));
}

bool AttackMachine::isWaiting() const {
  return machine_.f_GetCurMachineState() == wait_;
}

void AttackMachine::f_Change(EM_AttackState state) {
  if (state == EM_AttackState::AttackWait)
    machine_.f_ChangeState(wait_);  // the machine does not look up an id of 0
  else
    machine_.f_ChangeState(static_cast<int>(state));
}

// --- From the start to the end ---

void AttackMachine::f_Attacking(std::shared_ptr<RoleAttack> attack, Callback<> ended) {
  attack_ = std::move(attack);
  ended_ = std::move(ended);
  MessageBox::DEBUG("角色攻击 {0} {1}", role_.m_iId(), attack_->m_iMagicId);
  // Attack, callback and slot have to be in place before the change, because the new state is
  // entered at once and reads them.
  slot_ = f_CreateMagicData(*attack_, role_.m_RoleControlDT());
  f_Change(slot_ == kJointSlot ? EM_AttackState::AttackSkill3MV : EM_AttackState::AttackStart);
}

void AttackMachine::f_StartAttack() {
  role_.f_SetDepthForAttack();
  // Slots count from 1, the skills of the role from 0.
  role_.f_PlaySkill(slot_ - 1);
}

void AttackMachine::Callback_AttackEnd() {
  role_.f_SetMP(attack_->m_iAnger, 0, EM_BattleMpType::Default);
  role_.f_ShowHpPanel();
  // The unit must be waiting and back at its usual depth before f_Leave, since the callback there
  // may start its next attack. Done afterwards, these steps would undo that attack's beginning.
  f_Change(EM_AttackState::AttackWait);
  role_.f_SetDepthForOther();
  f_Leave();
}

void AttackMachine::f_Leave() {
  closeBg();
  // Whoever is called may begin the next attack of this unit.
  std::exchange(ended_, {})();
}

// --- What surrounds the blows ---

void AttackMachine::eachHit(void (*show)(RoleControl& unit, Hit& hit)) const {
  for (Hit& hit : attack_->m_aData)
    if (const auto unit = BattleManager::GetInstance().f_GetRoleControl(hit.m_iId))
      show(*unit, hit);
}

void AttackMachine::f_DispBeginBuf() {
  if (std::exchange(attack_->hasBegun, true)) return;  // joint skills come by here twice
  eachHit([](RoleControl& unit, Hit& hit) {
    if (hit.m_iIsBaseAttack == eBufBegin) showHp(unit, hit);
    if (hit.m_iIsBaseAttack == eRoleBeginEffect) unit.f_UpdateBuf(hit.m_iBuf1);
  });
}

void AttackMachine::f_DispEndBuf() {
  eachHit([](RoleControl& unit, Hit& hit) {
    if (hit.m_iIsBaseAttack == eBufEnd) showHp(unit, hit);
    if (hit.m_iIsBaseAttack == eRoleEndEffect) unit.f_UpdateBuf(hit.m_iBuf1);
  });
  // A second pass, so that all closing changes of hit points are in before anyone's death is
  // checked. The dead get no anger.
  eachHit([](RoleControl& unit, Hit& hit) {
    if (hit.m_iIsBaseAttack == eBase && !unit.f_CheckIsDie()) showAnger(unit, hit.m_iAnger);
  });
}

// --- What the skill's animation tells ---

void AttackMachine::Callback_Event(const std::string& event) {
  // Taken once, before the event acts. Casting may switch to the blows and show the first piece at
  // once; a fresh look at the state would then show a second piece for the same event.
  const auto state = machine_.f_GetCurMachineState();
  if (event == "OnPlaySound") {
    const int speed =
        LocalDataManager::f_GetLocalDataIfNotExitSetData(LocalDataType::Int_BattleSpeed, 1);
    CharActionController::f_PlaySound(std::to_string(attack_->m_iMagicId),
                                      static_cast<float>(speed));
  } else if (event == "OnCreateMagicBall") {
    cast_->f_CrearteTrajectory();
  } else if (event == "OnCreateMagicHarm") {
    if (state == cast_) cast_->f_CrearteTrajectory();
    if (state == hits_) hits_->f_RoleDispHarm();
  } else if (event == "OnOpenBg") {
    openBg();
  } else if (event == "OnCloseBg") {
    closeBg();
  } else if (event == "Skill_Complete") {
    // Only reported here. The background is closed at the latest in f_Leave.
    if (isBgOpen_)
      MessageBox::ASSERT("未收到关闭黑屏结束消息：{0} {1}", role_.f_GetModelId(),
                         attack_->m_iMagicId);
    f_Change(EM_AttackState::AttackEnd);
  }
}

void AttackMachine::openBg() {
  isBgOpen_ = true;
  BattleManager::GetInstance().f_SetBattleDepth(role_);
}

void AttackMachine::closeBg() {
  // Does nothing unless the background is open, which lets f_Leave call it in every case.
  if (std::exchange(isBgOpen_, false)) BattleManager::GetInstance().f_ResetBattleDepth();
}

/*
 * Holds the steps a unit goes through in an attack: waiting, announcing a joint skill, going to
 * the target, casting and coming home. The two moving states share MovingState, which fades the
 * unit out, places it at its goal and fades it in again; they differ in goal(), move() and
 * arrive(). Before acting, begin() decides whether the unit acts at all.
 */
#include "battle/attack/attack_states.h"

#include "battle/fit_skill_param.h"
#include "battle/replay/battle_manager.h"
#include "battle/units/role_control.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/magic.h"

bool AttackState::begin() {
  attacks_.f_DispBeginBuf();
  // Checked after the opening effects, because those can kill the unit before its own attack.
  if (role().f_CheckIsDie()) attacks_.f_Change(EM_AttackState::AttackWait);
  if (!role().f_CheckIsDie() && attack().m_iStayPos != eStay_Passes) return true;
  f_SetComplete(EM_AttackState::AttackEnd);
  return false;
}

void AttackWait::f_Enter(const Arg&) {
  role().f_Stand();
}

// --- On the way ---

void MovingState::f_Enter(const Arg&) {
  fAlpha_ = 1;
  hasMoved_ = false;
}

void MovingState::f_Execute() {
  constexpr float kFade = 0.1F;  // a frame, at the usual speed
  if (role().f_CheckIsDie()) return arrive();
  if (attack().m_iMagicAttackPos == RoleAttack::kActsFromItsPlace ||
      (!hasMoved_ && role().node().position() == goal())) {
    role().f_SetAlpha(1);
    return arrive();
  }
  // At a time scale of 1 each half of the fade takes about ten frames, at 2 about five.
  const float fade = kFade * role().f_GetTimeScale();
  fAlpha_ += hasMoved_ ? fade : -fade;
  if (!hasMoved_ && fAlpha_ <= 0) {
    // The jump waits until the unit is invisible, and from the next frame on the fade runs
    // upwards.
    hasMoved_ = true;
    move();
    role().node().position(goal());
  }
  role().f_SetAlpha(std::clamp(fAlpha_, 0.0F, 1.0F));
  if (hasMoved_ && fAlpha_ >= 1) arrive();
}

void AttackStart::f_Enter(const Arg& data) {
  MovingState::f_Enter(data);
  role().f_PlayStand();
  // The buffs stay hidden until AttackEnd::arrive shows them again.
  if (begin()) role().f_UnShowBuf();
}

void AttackStart::move() {
  role().f_UnShowHpPanel();
}

void AttackEnd::f_Enter(const Arg& data) {
  MovingState::f_Enter(data);
  attacks_.f_DispEndBuf();
}

Vec3 AttackEnd::goal() const {
  return role().f_GetHome();
}

void AttackEnd::move() {
  role().f_PlayStand();
}

void AttackEnd::arrive() {
  role().f_ShowBuf();
  attacks_.Callback_AttackEnd();
}

// --- Acting ---

void AttackSkill3MV::f_Enter(const Arg&) {
  isDue_ = begin();
}

void AttackSkill3MV::f_Execute() {
  if (!isDue_ || !BattleManager::GetInstance().f_IsRead()) return;
  // Cleared before showing, so the announcement comes once although this runs every frame.
  isDue_ = false;
  show();
}

void AttackSkill3MV::show() {
  const MagicDT* skill = tables().m_MagicSC.f_GetSC(attack().m_iMagicId);
  // With no table entry or no page to show it, the attack starts without the announcement.
  // Otherwise it starts when the page calls m_Change.
  if (!skill || !ccUIManage::GetInstance().f_CheckHave(FitSkillParam::kPage))
    return f_ChangeStartAttack();
  ccUIManage::f_Open(FitSkillParam{
      .m_MagicDT = skill,
      .m_Ossik = &role(),
      .m_Change = {&attacks_, [this] { f_ChangeStartAttack(); }},
  });
}

void AttackC::f_Enter(const Arg&) {
  attacks_.f_StartAttack();
}

void AttackC::f_CrearteTrajectory() {
  if (attack().m_iTrajectoryC < 1)
    attacks_.f_Change(EM_AttackState::AttackH);  // a slow frame may also bring the skill's end
  else
    MessageBox::ASSERT("远程技能");
}

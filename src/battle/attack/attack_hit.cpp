/*
 * Shows the blows of an attack in one of two ways. Without a hit effect, damage is shown as soon
 * as the state is entered, and further pieces follow through f_RoleDispHarm. With one, effects are
 * created on the targets and their callbacks show the damage.
 */
#include "battle/attack/attack_hit.h"

#include "battle/attack/magic_control.h"
#include "battle/replay/battle_manager.h"
#include "battle/units/role_control.h"
#include "framework/util/message_box.h"
#include "services/resource_manager.h"

namespace {

// The next piece of a hit. A miss is shown once, so not in pieces.
void dispHarm(const RoleAttack& attack, RoleAttack::Hit& hit) {
  BattleManager& battle = BattleManager::GetInstance();
  // What was still to come when the fight was skipped has come.
  if (hit.m_iIsBaseAttack != eBase || !battle.isPlaying()) return;
  const int share = attack.f_GetCurHarmPercent(hit);
  // A miss has no hit points to divide, so it is shown only when the share is the whole hit.
  if (hit.m_iHp == 0 && share != RoleAttack::kWholeHit) return;
  if (const auto target = battle.f_GetRoleControl(hit.m_iId))
    target->f_BeAttack(RoleAttack::harmOf(hit, share), hit.m_iCirt, false);
  battle.f_HitShown();
  // Only a loss of hit points holds up the fight, not a miss or a gain.
  if (hit.m_iHp < 0) battle.f_HoldUp(hit.m_iCirt == eHit_Critical);
}

void dispHarm(RoleAttack& attack) {
  for (RoleAttack::Hit& hit : attack.m_aData) dispHarm(attack, hit);
}

}  // namespace

void AttackH::f_Enter(const Arg&) {
  auto& hits = attacks_.f_GetRoleAttack()->m_aData;
  if (attack().m_iTrajectoryH < 1) {
    f_RoleDispHarm();
  } else if (attack().m_iMagicType == RoleAttack::kOneEffectForAll) {
    // Goes from the last hit backwards until one effect could be created. That single effect then
    // shows the damage of all hits.
    for (auto hit = hits.rbegin(); hit != hits.rend() && !createEffect(*hit);) ++hit;
  } else {
    for (Hit& hit : hits) createEffect(hit);
  }
}

// On the unit that is hit; false when there is none.
bool AttackH::createEffect(Hit& hit) {
  if (hit.m_iIsBaseAttack != eBase) return false;
  const Handle<RoleControl> target = BattleManager::GetInstance().f_GetRoleControl(hit.m_iId);
  if (!target) return false;
  const Handle<Node> effect = resources().f_CreateMagic(attack().m_iTrajectoryH);
  if (!effect) {
    MessageBox::ASSERT("无此命中效果 {0}", attack().m_iTrajectoryH);
    return false;
  }
  const Vec3 place = target->node().position();
  // An attacker at x 5 and a target at x 2 give a rotation of 0; equal positions give 180.
  const bool comesFromRight = role().node().position().x > place.x;
  effect->rotation({0, comesFromRight ? 0.0F : 180.0F, 0});
  // The callback refers to a hit inside the attack, so it also holds the attack itself. This keeps
  // the hit alive even if the machine has moved on to another attack.
  effect->getOrAdd<MagicControl>().f_Create(
      place, {&attacks_, [attack = attacks_.f_GetRoleAttack(), &hit] {
                if (attack->m_iMagicType == RoleAttack::kOneEffectForAll)
                  dispHarm(*attack);
                else
                  dispHarm(*attack, hit);
              }});
  return true;
}

void AttackH::f_RoleDispHarm() {
  dispHarm(*attacks_.f_GetRoleAttack());
}

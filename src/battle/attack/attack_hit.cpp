#include "battle/attack/attack_hit.h"

#include "battle/attack/magic_control.h"
#include "battle/replay/battle_manager.h"
#include "battle/units/role_control.h"
#include "framework/util/message_box.h"
#include "services/resource_manager.h"

namespace {

// A miss is shown once, so not in pieces.
void dispHarm(const stBeAttackInfor& hit, int share) {
  if (hit.m_iHp == 0 && share != RoleAttack::kWholeHit) return;
  BattleManager& battle = BattleManager::GetInstance();
  if (const auto target = battle.f_GetRoleControl(hit.m_iId))
    target->f_BeAttack(RoleAttack::harmOf(hit, share), hit.m_iCirt, false);
  battle.f_HitShown();
  if (hit.m_iHp < 0) battle.f_HoldUp(hit.m_iCirt == eHit_Critical);
}

}  // namespace

void AttackH::f_Enter(const Arg&) {
  iCreateMaggicBallNum_ = iDoHarmMagicBallNum_ = 0;
  const auto hits = baseHits();
  if (attack().m_iTrajectoryH < 1) {
    f_RoleDispHarm();
  } else if (attack().m_iMagicType == RoleAttack::kOneEffectForAll) {
    for (auto hit = hits.rbegin(); hit != hits.rend() && !createEffect(*hit);) ++hit;
  } else {
    for (const Hit& hit : hits) iCreateMaggicBallNum_ += createEffect(hit);
  }
}

std::vector<stBeAttackInfor> AttackH::baseHits() const {
  std::vector<Hit> hits = attack().m_aData;
  std::erase_if(hits, [](const Hit& hit) { return hit.m_iIsBaseAttack != eBase; });
  return hits;
}

// On the unit that is hit; false when there is none.
bool AttackH::createEffect(const Hit& hit) {
  const Handle<RoleControl> target = BattleManager::GetInstance().f_GetRoleControl(hit.m_iId);
  if (!target) return false;
  const Handle<Node> effect = resources().f_CreateMagic(attack().m_iTrajectoryH);
  if (!effect) {
    MessageBox::ASSERT("无此命中效果 {0}", attack().m_iTrajectoryH);
    return false;
  }
  const Vec3 place = target->node().position();
  const bool comesFromRight = role().node().position().x > place.x;
  effect->rotation({0, comesFromRight ? 0.0F : 180.0F, 0});
  effect->getOrAdd<MagicControl>().f_Create(place,
                                            {&attacks_, [this, hit] { CallBack_MagicHarm(hit); }});
  return true;
}

void AttackH::f_RoleDispHarm() {
  const int share = attacks_.f_GetRoleAttack()->f_GetCurHarmPercent(true);
  for (const Hit& hit : baseHits()) dispHarm(hit, share);
}

// All of them show the same piece; the next one follows when the last has shown it.
void AttackH::CallBack_MagicHarm(const Hit& hit) {
  if (attack().m_iMagicType == RoleAttack::kOneEffectForAll) return f_RoleDispHarm();
  const bool isLast = ++iDoHarmMagicBallNum_ == iCreateMaggicBallNum_;
  if (isLast) iDoHarmMagicBallNum_ = 0;
  dispHarm(hit, attacks_.f_GetRoleAttack()->f_GetCurHarmPercent(isLast));
}

// One attack of a fight: what the server recorded of it, and how its attacker plays it.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "framework/engine.h"
#include "net/messages/battle.h"

struct RoleAttack : stAttackInfor {
  static constexpr int kWholeHit = 10;  // tenths
  struct Hit : stBeAttackInfor {
    int left = kWholeHit;        // that is still to come
    std::size_t curHarmNum = 0;  // segments that have been shown
  };
  std::vector<Hit> m_aData;  // its hits, in their order

  // --- Filled in when the attack is played; they come from the skill's slot ---
  Vec3 m_v3AttackPos;                          // where the attacker acts, on the field
  int m_iTrajectoryC = 0, m_iTrajectoryH = 0;  // effects of the cast and of the hit; 0 = none
  int m_iMaxHarmNum = 1;                       // the damage comes in so many segments
  int m_iMagicAttackPos = 0;                   // kActsFromItsPlace, or it goes to m_v3AttackPos
  int m_iMagicType = 0;                        // kOneEffectForAll, or one for each who is hit
  int m_iFitMagic = 0;                         // colour of the joint-skill show
  bool hasBegun = false;                       // what comes before the blow has been shown

  static constexpr int kActsFromItsPlace = 99;
  static constexpr int kOneEffectForAll = 2;

  // Lays down which share of the hits each segment has. False when no skill has so many.
  bool CreateHarmData();
  // The share of a hit's next segment, in tenths; 0, with a report, behind the last. Each hit has a
  // count of its own: a slow frame may bring several of one before those of another.
  int f_GetCurHarmPercent(Hit& hit) const;
  // What a hit takes or gives with this share of it.
  static int harmOf(const stBeAttackInfor& hit, int share);

 private:
  std::span<const int> harmPercent_;
};

// The attacks of one turn.
class BattleTurn {
 public:
  int m_iCurTurns = 0;
  std::vector<std::shared_ptr<RoleAttack>> m_aTurnData;

  // The next attack each time; none after the last.
  std::shared_ptr<RoleAttack> f_GetCurRoleAttack() {
    return attackIndex_ < m_aTurnData.size() ? m_aTurnData[attackIndex_++] : nullptr;
  }
  // The one that is under way, and those behind it.
  std::span<const std::shared_ptr<RoleAttack>> f_GetRest() const {
    return std::span(m_aTurnData).subspan(attackIndex_ > 0 ? attackIndex_ - 1 : 0);
  }

 private:
  std::size_t attackIndex_ = 0;
};

/*
 * Splits the damage of a hit over the segments in which a skill shows it: CreateHarmData picks a
 * row of shares, and each hit then walks along that row by itself.
 */
#include "battle/record/role_attack.h"

#include "framework/util/message_box.h"

namespace {

// By the number of segments; tenths of a hit.
const std::vector<int> kHarmPercents[] = {
    {10},
    {4, 6},
    {2, 3, 5},
    {1, 2, 3, 4},
    {1, 1, 2, 2, 4},
    {1, 1, 1, 2, 2, 3},
    {1, 1, 1, 1, 1, 2, 3},
    {1, 1, 1, 1, 1, 1, 2, 2},
    {1, 1, 1, 1, 1, 1, 1, 1, 2},
    {1, 1, 1, 1, 1, 1, 1, 1, 1, 1},
};

}  // namespace

bool RoleAttack::CreateHarmData() {
  if (m_iMaxHarmNum == 0) m_iMaxHarmNum = 1;
  harmPercent_ = {};
  if (m_iMaxHarmNum < 1 || m_iMaxHarmNum > std::ssize(kHarmPercents)) return false;
  // Three segments take {2, 3, 5}; each row adds up to kWholeHit.
  harmPercent_ = kHarmPercents[m_iMaxHarmNum - 1];
  return true;
}

int RoleAttack::f_GetCurHarmPercent(Hit& hit) const {
  if (hit.curHarmNum >= harmPercent_.size()) {
    MessageBox::ASSERT("超过伤害段伤害 {0}", m_iMagicId);
    return 0;
  }
  const int share = harmPercent_[hit.curHarmNum++];
  hit.left -= share;
  return share;
}

int RoleAttack::harmOf(const stBeAttackInfor& hit, int share) {
  constexpr int kNotDivided = 9999999;  // each segment shows it in full
  if (hit.m_iHp == kNotDivided) return hit.m_iHp;
  // Multiplied in 64 bits against overflow; fractions are dropped: 57 with share 4 gives 22.
  return static_cast<int>(int64_t{hit.m_iHp} * share / kWholeHit);
}

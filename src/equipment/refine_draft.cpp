/*
 * Adds the stones that still wait for an answer to what the server has told, so that level and
 * stock can be shown as if they were already used.
 */
#include "equipment/refine_draft.h"

#include "playerdata/base_goods_pool.h"

namespace {

int64_t expOf(int stone) {
  const BaseGoodsDT* row = tables().m_BaseGoodsSC.f_GetSC(stone);
  return row ? row->iEffectData : 0;
}

}  // namespace

LevelReached RefineDraft::f_GetReached(const EquipPoolDT& piece) const {
  int64_t exp = 0;
  if (equip.get() == &piece)
    for (const auto& [stone, num] : used) exp += num * expOf(stone);
  return f_WalkUp({piece.m_lvRefine, piece.m_iexpRefine}, exp,
                  f_GetEquipRefineNeed(piece.m_EquipDT()->iColour));
}

int RefineDraft::f_GetLeft(int stone) const {
  const auto taken = used.find(stone);
  return pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(stone) -
         (taken == used.end() ? 0 : taken->second);
}

bool RefineDraft::f_Use(int stone, int num) {
  const LevelReached now = f_GetReached(*equip);
  const int64_t need = f_GetEquipRefineNeed(equip->m_EquipDT()->iColour)(now.level);
  if (need == 0) return false;
  // With 80 of 100 points and stones of 10, five would reach 130, so one is taken and leads to 90.
  // Near the next level the stones thus go in singly.
  if (now.points + num * expOf(stone) >= need) num = 1;
  if (f_GetLeft(stone) < num) return false;
  used[stone] += num;
  return true;
}

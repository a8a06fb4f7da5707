/*
 * Keeps the treasures that the player owns, judges which of them may be used up, and sends the
 * requests to strengthen or refine one. The requests leave the levels here as they are; f_Read
 * writes them from a SC_TreasureInfo message. Both the sorting and the test for spare ones ask the
 * team pool who wears a treasure.
 */
#include "equipment/treasure_pool.h"

#include "net/conn/ask.h"
#include "team/team_pool.h"

TreasurePool::TreasurePool()
    : OwnedPool(EM_ResourceType::Treasure, SocketCommand::SC_TreasureInfo,
                SocketCommand::SC_TreasureRemove) {}

void TreasurePool::f_ListChanged() {
  pools().m_TeamPool->f_Relink();
}

bool TreasurePool::f_IsSpare(const TreasurePoolDT& treasure) {
  return treasure.m_lvIntensify == 1 && treasure.m_ExpIntensify == 0 && treasure.m_lvRefine == 0 &&
         !pools().m_TeamPool->f_GetTeamPoolDTForTreasure(treasure.iId());
}

// The treasure itself is left out by its id. With three spare ones of a kind, asking for any of
// them gives 2.
int TreasurePool::f_GetTreasureNum(const TreasurePoolDT& treasure) const {
  return static_cast<int>(std::ranges::count_if(f_GetAll(), [&](const Ref& other) {
    return other->iId() != treasure.iId() && other->m_iTempleteId() == treasure.m_iTempleteId() &&
           f_IsSpare(*other);
  }));
}

// The tuple is compared from left to right, so a worn treasure at refine level 0 still comes
// before an unworn one at 5. Full ties keep their order.
void TreasurePool::f_SortList() {
  const TeamPool& team = *pools().m_TeamPool;
  std::ranges::stable_sort(f_GetAll(), std::greater(), [&](const Ref& treasure) {
    const bool isWorn = team.f_GetTeamPoolDTForTreasure(treasure->iId()) != nullptr;
    return std::tuple(isWorn, treasure->m_lvRefine, treasure->m_lvIntensify,
                      treasure->m_TreasureDT()->iImportant, treasure->m_iTempleteId());
  });
}

void TreasurePool::f_Intensify(int64_t id, const TreasureFood& food, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TreasureIntensify, std::move(callbacks), id, food);
}

void TreasurePool::f_Refine(int64_t id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TreasureRefine, std::move(callbacks), id);
}

/*
 * Holds the player's stacks of awakening items, answers what a hero's next level asks for, and
 * sends the requests to place, combine and sell them. The lists come in through the two commands
 * that the constructor gives to the base, while the questions are answered from the tables. Each
 * request passes its callbacks on to ask() and changes nothing in the list itself.
 */
#include "equipment/awaken_equip_pool.h"

#include "net/conn/ask.h"
#include "tables/cards/awaken_card.h"

AwakenEquipPool::AwakenEquipPool()
    : StackPool(EM_ResourceType::AwakenEquip, SocketCommand::SC_AwakenEquipInfo,
                SocketCommand::SC_AwakenEquipRemove) {}

void AwakenEquipPool::f_SortList() {
  // Stable, so stacks with the same iList keep the order they had.
  std::ranges::stable_sort(f_GetAll(), {},
                           [](const Ref& item) { return item->m_AwakenEquipDT()->iList; });
}

std::vector<const AwakenEquipDT*> AwakenEquipPool::f_GetAwakenEquipArr(int awakenLevel) {
  std::vector<const AwakenEquipDT*> items;
  // The needs stand in the row of the level to be reached: level 3 reads row 4. At the top there
  // is no such row, and the list stays empty.
  const AwakenCardDT* next = tables().m_AwakenCardSC.f_GetSC(awakenLevel + 1);
  if (!next) return items;
  // An id without a row in the item table is left out, so an index in the result need not be the
  // place on the hero.
  for (const int id : {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4})
    if (const AwakenEquipDT* item = tables().m_AwakenEquipSC.f_GetSC(id)) items.push_back(item);
  return items;
}

bool AwakenEquipPool::f_GetIsHaveAwakenSythe(const AwakenEquipDT& item) const {
  return std::ranges::any_of(f_GetAll(), [&](const Ref& held) {
    const AwakenEquipDT& row = *held->m_AwakenEquipDT();
    const std::pair<int, int> materials[] = {{row.iSynthesisId1, item.iSynthesisNum1},
                                             {row.iSynthesisId2, item.iSynthesisNum2},
                                             {row.iSynthesisId3, item.iSynthesisNum3},
                                             {row.iSynthesisId4, item.iSynthesisNum4}};
    return std::ranges::find(materials, std::pair(item.iId, held->m_iNum)) != std::end(materials);
  });
}

void AwakenEquipPool::f_Equip(int64_t cardId, int place, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardAwakenEquip, std::move(callbacks), cardId, static_cast<uint8_t>(place));
}

void AwakenEquipPool::f_Sythe(int templateId, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_AwakenEquipSynthesis, std::move(callbacks), templateId, num);
}

void AwakenEquipPool::f_Sell(int64_t id, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_AwakenEquipSell, std::move(callbacks), id, num);
}

/*
 * Holds the stacks of equipment fragments, puts those that are ready to combine first, and sends
 * the requests to combine or sell them.
 */
#include "equipment/equip_fragment_pool.h"

#include "net/conn/ask.h"

EquipFragmentPool::EquipFragmentPool()
    : FragmentPool(EM_ResourceType::EquipFragment, SocketCommand::SC_EquipFragmentInfo,
                   SocketCommand::SC_EquipFragmentRemove, EM_ReddotMsgType::EquipBag_Fragment) {}

void EquipFragmentPool::f_SortList() {
  std::ranges::stable_sort(f_GetAll(), {}, [](const Ref& stack) {
    // False sorts before true, so the negation brings complete stacks to the front; within each
    // half the smaller iList comes first.
    return std::pair(!stack->canCompose(), stack->m_EquipFragmentsDT()->iList);
  });
}

void EquipFragmentPool::f_Synthesis(int templateId, int pieces, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipSynthesis, std::move(callbacks), templateId, pieces);
}

void EquipFragmentPool::f_Sell(int64_t id, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_EquipFragmentSell, std::move(callbacks), id, num);
}

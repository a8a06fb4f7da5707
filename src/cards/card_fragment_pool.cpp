/*
 * Sets up the pool of card fragments with its messages, sorts it, and sends the requests to
 * compose and sell.
 */
#include "cards/card_fragment_pool.h"

#include "net/conn/ask.h"

CardFragmentPool::CardFragmentPool()
    : FragmentPool(EM_ResourceType::CardFragment, SocketCommand::SC_CardFragmentInfo,
                   SocketCommand::SC_CardFragmentRemove, EM_ReddotMsgType::CardBag_Fragment) {}

void CardFragmentPool::f_SortList() {
  // Pairs compare by their first part first, so quality only decides among stacks that are alike
  // in canCompose. Equal ones keep their order.
  std::ranges::stable_sort(f_GetAll(), std::greater(), [](const Ref& stack) {
    return std::pair(stack->canCompose(), stack->m_CardFragmentDT()->iImportant);
  });
}

void CardFragmentPool::f_Synthesis(int templateId, int cards, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_CardSynthesis, std::move(callbacks), templateId, cards);
}

void CardFragmentPool::f_Sell(int64_t id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SellCard, std::move(callbacks), id);
}

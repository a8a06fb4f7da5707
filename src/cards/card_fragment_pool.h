// Fragments of hero cards.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/stack_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card_fragment.h"

// A stack of card fragments and the pool that holds such stacks, where canCompose tells whether a
// stack is enough for a card.
struct CardFragmentPoolDT : OwnedDT<CardFragmentDT> {
  CardFragmentPoolDT() : OwnedDT(tables().m_CardFragmentSC) {}
  const CardFragmentDT* m_CardFragmentDT() const { return m_Row(); }
  // isKnown has to come first, so that the table row is read only for a known kind.
  bool canCompose() const { return isKnown() && m_iNum >= m_CardFragmentDT()->iNeedNum; }
};

class CardFragmentPool : public FragmentPool<CardFragmentPoolDT, SC_CardFragmentInfo> {
 public:
  CardFragmentPool();
  void f_SortList();  // first what makes a card, then by quality

  void f_Synthesis(int templateId, int cards, SocketCallbackDT callbacks);
  void f_Sell(int64_t id, SocketCallbackDT callbacks);
};

// Fragments of equipment.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/stack_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/equip_fragments.h"

struct EquipFragmentPoolDT : OwnedDT<EquipFragmentsDT> {
  EquipFragmentPoolDT() : OwnedDT(tables().m_EquipFragmentsSC) {}
  const EquipFragmentsDT* m_EquipFragmentsDT() const { return m_Row(); }
  // The row is read only after isKnown(), which has to stay in front. Exactly enough will do: with
  // an iBondNum of 30, a count of 30 passes and 29 does not.
  bool canCompose() const { return isKnown() && m_iNum >= m_EquipFragmentsDT()->iBondNum; }
};

class EquipFragmentPool : public FragmentPool<EquipFragmentPoolDT, SC_EquipFragmentInfo> {
 public:
  EquipFragmentPool();
  void f_SortList();  // first what makes a piece, then as the table has them

  // Goes by the template id, while f_Sell takes the 64-bit id.
  void f_Synthesis(int templateId, int pieces, SocketCallbackDT callbacks);
  void f_Sell(int64_t id, int num, SocketCallbackDT callbacks);
};

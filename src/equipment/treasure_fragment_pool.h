// Fragments of treasures. One of each kind that belongs to a treasure makes it.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/stack_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/treasure.h"
#include "tables/equipment/treasure_fragments.h"

struct TreasureFragmentPoolDT : OwnedDT<TreasureFragmentsDT> {
  TreasureFragmentPoolDT() : OwnedDT(tables().m_TreasureFragmentsSC) {}
  const TreasureFragmentsDT* m_TreasureFragmentsDT() const { return m_Row(); }
};

class TreasureFragmentPool : public StackPool<TreasureFragmentPoolDT, SC_TreasureFragmentInfo> {
 public:
  TreasureFragmentPool();
  void f_SortList();  // the best first

  // The kinds of fragments that make a treasure.
  static std::vector<const TreasureFragmentsDT*> f_GetTreasureFragmentDT(int treasureId);
  // How many of a treasure they make.
  int f_CheckTreasureCanMixMaxCount(int treasureId) const;
  // Whether a treasure can be grabbed: some always, others while a fragment of theirs is there.
  bool f_CheckHasTreasureFragment(int treasureId) const;
  // All of those: first what can be made, then the best.
  std::vector<const TreasureDT*> f_GetListNeedFixTreasure() const;
  // Whether they make any. The red dot shows it once the player can grab treasures.
  bool f_CheckCanFixTreasure() const;

  void f_Synthesis(int treasureId, SocketCallbackDT callbacks);

 private:
  void f_ListChanged() override;
};

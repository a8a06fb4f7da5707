// The items that heroes need for their awakening.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/stack_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/awaken_equip.h"

struct AwakenEquipPoolDT : OwnedDT<AwakenEquipDT> {
  AwakenEquipPoolDT() : OwnedDT(tables().m_AwakenEquipSC) {}
  const AwakenEquipDT* m_AwakenEquipDT() const { return m_Row(); }
};

class AwakenEquipPool : public StackPool<AwakenEquipPoolDT, SC_AwakenEquipInfo> {
 public:
  AwakenEquipPool();
  void f_SortList();  // as the table has them

  // The items that a hero needs for the level after this one: two to four, or none at the top.
  static std::vector<const AwakenEquipDT*> f_GetAwakenEquipArr(int awakenLevel);
  // Whether the player holds something that is made of this item, and just as many of that as this
  // one needs of its own material on the same place.
  bool f_GetIsHaveAwakenSythe(const AwakenEquipDT& item) const;

  // Places the item that the hero's next level asks for there; places count from 0.
  void f_Equip(int64_t cardId, int place, SocketCallbackDT callbacks);
  void f_Sythe(int templateId, int num, SocketCallbackDT callbacks);
  void f_Sell(int64_t id, int num, SocketCallbackDT callbacks);
};

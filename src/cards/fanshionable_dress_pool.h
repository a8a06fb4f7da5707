// The dresses that the player owns, and who wears them.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/owned_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/fashionable_dress.h"

struct FanshionableDressPoolDT : OwnedDT<FashionableDressDT> {
  FanshionableDressPoolDT() : OwnedDT(tables().m_FashionableDressSC) {}
  const FashionableDressDT* m_FashionableDressDT() const { return m_Row(); }

  int64_t m_iCaridId = 0;  // the card that wears it, or 0
};

class FanshionableDressPool : public OwnedPool<FanshionableDressPoolDT, SC_FashionInfo> {
 public:
  FanshionableDressPool();

  void f_Relink();  // heroes or dresses have come, changed or gone

  void f_Equip(int64_t cardId, int64_t dressId, SocketCallbackDT callbacks);
  void f_UnEquip(int64_t dressId, SocketCallbackDT callbacks);

 private:
  void f_Read(FanshionableDressPoolDT& dress, const SC_FashionInfo& message) override;
  void f_ListChanged() override;
};

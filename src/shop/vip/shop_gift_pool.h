// The gift packs of the VIP levels: how often the player has bought each.
#pragma once

#include "net/messages/shop.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/shop/shop_gift.h"

struct ShopGiftPoolDT : BasePoolDT<int64_t> {
  const ShopGiftDT* m_shopGiftDT = nullptr;
  int m_buyTimes = 0;

  bool isSoldOut() const { return m_buyTimes >= m_shopGiftDT->iTimes; }
};

// Every pack has its record from the start, in the order of the levels.
class ShopGiftPool : public BasePool<ShopGiftPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  Ref f_GetForVip(int vipLevel) const { return f_GetForId(vipLevel + 1); }  // may be null
  // Packs of these levels that the player can buy.
  int f_GetWaiting(int firstLevel, int lastLevel) const;
  void f_GetNewShop(SocketCallbackDT callbacks);  // asks once
  void f_Buy(int id, SocketCallbackDT callbacks);
  void CheckRedDot() const;  // the player's money or VIP level is another one

 private:
  void OnGiftInfoCallback(const SC_ShopGiftInfo& gifts);

  LoadGate loaded_;
};

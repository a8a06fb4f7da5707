// The item shop: what it sells, and how much of it the player has bought today.
#pragma once

#include "net/messages/shop.h"
#include "net/messages/values.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/shop/shop_resource.h"

struct ShopResourcePoolDT : BasePoolDT<int64_t> {
  const ShopResourceDT* m_ShopResourceDT = nullptr;
  int m_iBuyTimes = 0;  // today

  int f_GetLimit(int vipLevel) const;   // purchases a day; 0 = as many as one likes
  int f_GetPrice(int count = 1) const;  // of the next ones together, in sycee
};

// Everything that is sold has its record from the start.
class ShopResourcePool : public ListPool<ShopResourcePoolDT, SC_ShopResourceInfo> {
 public:
  ShopResourcePool() : ListPool(SocketCommand::SC_ShopResourceInfo) {}
  void f_Init() override;

  // None when the shop does not sell it.
  Ref f_GetShopPoolDtByTypeAndId(EM_ResourceType type, int id) const;

  void f_GetNewShop(SocketCallbackDT callbacks);  // what has been bought; asks once a day
  void f_Buy(int id, int num, SocketCallbackDT callbacks);

 private:
  void f_Read(ShopResourcePoolDT& goods, const SC_ShopResourceInfo& message) override {
    goods.m_iBuyTimes = message.buyTimes;
  }
  // What this client cannot show is not sold.
  void f_Take(const Ref& goods, const SC_ShopResourceInfo& message, EM_Change change) override {
    if (goods->m_ShopResourceDT) ListPool::f_Take(goods, message, change);
  }

  LoadGate loaded_{LoadGate::Again::NextDay};
};

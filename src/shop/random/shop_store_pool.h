// Stores whose six goods are drawn anew: that of the generals, and that for awakening.
#pragma once

#include <array>

#include "net/messages/shop.h"
#include "net/messages/values.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "tables/shop/shop_rand.h"
#include "tables/shop/shop_rand_goods.h"

enum class EM_ShopType { Card = 1, Awake };

struct ShopStorePoolDT : BasePoolDT<int64_t> {
  static constexpr std::size_t kGoods = 6;

  int propFreshTimes = 0;  // paid refreshes today
  int freeTimes = 0;       // refreshes that cost nothing
  int64_t lastTime = 0;    // server time at which the next one of them began to come back
  int buyMask = 0;
  std::array<const ShopRandGoodsDT*, kGoods> goods{};  // null = unknown to this client

  // The digits of the mask stand for the goods, the first for the first one.
  bool hasBought(std::size_t place) const;
};

// A store has its record once the server has told of it.
class ShopStorePool : public BasePool<ShopStorePoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // --- Rules ---
  static const ShopRandDT* f_GetShop(EM_ShopType type);
  static int f_GetRefreshLimit(EM_ShopType type, int vipLevel);  // paid ones a day
  // When a free refresh comes back; 0 = there are as many as there can be.
  static int64_t f_GetNextFree(const ShopStorePoolDT& store, const ShopRandDT& shop);

  // --- Requests ---
  void f_GetShopRandInfo(EM_ShopType type, SocketCallbackDT callbacks);
  void f_ShopRandBuy(EM_ShopType type, std::size_t place, SocketCallbackDT callbacks);
  void f_ShopRandRefresh(EM_ShopType type, SocketCallbackDT callbacks);

 private:
  void askAnew();
  void OnShopRandInfoCallback(const SC_ShopRandInfo& store);
};

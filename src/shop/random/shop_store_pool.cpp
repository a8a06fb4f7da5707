/*
 * Keeps the state of the random stores as the server tells it, and sends the requests that change
 * it. The requests do not touch the records; these change when SC_ShopRandInfo arrives, which may
 * also happen unasked. A store has no record before its first message, so callers must expect null
 * from f_GetForId. The static rules combine a record with table rows and hold no state.
 */
#include "shop/random/shop_store_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/digits.h"
#include "playerdata/privileges.h"
#include "tables/base/sc_pool.h"

bool ShopStorePoolDT::hasBought(std::size_t place) const {
  // Digit 1 means bought, and any other value means not bought. Valid places run from 0 to kGoods
  // - 1.
  return f_GetDigit(buyMask, kGoods, static_cast<int>(place)) == 1;
}

void ShopStorePool::f_Init() {
  // A new day matters because the paid refreshes are counted by the day, so the numbers in the
  // records go stale at its start.
  for (const char* news : {MessageDef::TheLineIsBack, MessageDef::TheNextDay})
    gameEvents().f_AddListener(news, {this, &ShopStorePool::askAnew});
}

// The news of a refresh may have been lost: nobody should buy what is not there any more.
void ShopStorePool::askAnew() {
  // Goes through existing records, so a store the server has not told of yet is not asked for
  // here; its page asks when it opens. The record's id is the store's EM_ShopType.
  for (const Ref& store : f_GetAll()) f_GetShopRandInfo(static_cast<EM_ShopType>(store->iId()), {});
}

void ShopStorePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_ShopRandInfo, this,
                                         &ShopStorePool::OnShopRandInfoCallback);
}

void ShopStorePool::OnShopRandInfoCallback(const SC_ShopRandInfo& store) {
  // The first message creates the record, later ones overwrite it in place, so whoever holds a Ref
  // sees the new values. The id is set before f_Save, as records are looked up by it.
  Ref record = f_GetForId(store.eRandShop);
  if (!record) {
    record = std::make_shared<ShopStorePoolDT>();
    record->iId(store.eRandShop);
    f_Save(record);
  }
  record->propFreshTimes = store.propFreshTimes;
  record->freeTimes = store.freeTimes;
  record->lastTime = store.lastTime;
  record->buyMask = store.buyMask;
  // Keeps the order of the message, so an index into goods is also the place for hasBought and
  // f_ShopRandBuy. There is room for kGoods ids and no more.
  std::ranges::transform(store.goodsId, record->goods.begin(),
                         [](int id) { return tables().m_ShopRandGoodsSC.f_GetSC(id); });
}

const ShopRandDT* ShopStorePool::f_GetShop(EM_ShopType type) {
  const auto& shops = tables().m_ShopRandSC.f_GetAll();
  // Searches by iType, which is a column of its own and not the row's id. Null means that the
  // table has no such store.
  const auto shop = std::ranges::find(shops, static_cast<int>(type), &ShopRandDT::iType);
  return shop == shops.end() ? nullptr : *shop;
}

int ShopStorePool::f_GetRefreshLimit(EM_ShopType type, int vipLevel) {
  return GetTimesByVip(type == EM_ShopType::Card ? EM_VipPrivilege::HeroShopRefreshes
                                                 : EM_VipPrivilege::AwakenShopRefreshes,
                       vipLevel);
}

int64_t ShopStorePool::f_GetNextFree(const ShopStorePoolDT& store, const ShopRandDT& shop) {
  // With 2 of 3 free refreshes, lastTime 5000 and iFreeCD 600 the next one comes at 5600; with 3
  // of 3 the result is 0.
  return store.freeTimes < shop.iFreeTimes ? store.lastTime + shop.iFreeCD : 0;
}

void ShopStorePool::f_GetShopRandInfo(EM_ShopType type, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ShopRandInfo, std::move(callbacks), static_cast<uint8_t>(type));
}

void ShopStorePool::f_ShopRandBuy(EM_ShopType type, std::size_t place, SocketCallbackDT callbacks) {
  // The place counts from 0 and is below kGoods, so it fits into the single byte that is sent.
  ask(SocketCommand::CS_ShopRandBuy, std::move(callbacks), static_cast<uint8_t>(type),
      static_cast<uint8_t>(place));
}

void ShopStorePool::f_ShopRandRefresh(EM_ShopType type, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ShopRandRefresh, std::move(callbacks), static_cast<uint8_t>(type));
}

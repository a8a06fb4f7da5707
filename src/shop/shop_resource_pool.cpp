/*
 * Answers what one purchase from the item shop brings, how many are left and what the next ones
 * cost, from the table row and the running count m_iBuyTimes. Limit and remainder depend on the
 * VIP level, which the caller passes in. The pool looks up what it sells and sends purchases; the
 * new count isn't written here.
 */
#include "shop/shop_resource_pool.h"

#include "net/conn/ask.h"
#include "playerdata/rising_prices.h"
#include "tables/base/sc_pool.h"

ResourceCommonDT ShopResourcePoolDT::f_GetGoods() const {
  return {static_cast<EM_ResourceType>(m_Template->iType), m_Template->iTempId, m_Template->iNum};
}

int ShopResourcePoolDT::f_GetLimit(int vipLevel) const {
  const int limit = f_GetNumberAt(m_Template->szVipLimitTimes, vipLevel);
  return isShopLimit(limit) ? limit : 0;
}

int ShopResourcePoolDT::f_GetLeft(int vipLevel) const {
  const int limit = f_GetLimit(vipLevel);
  // With a limit of 5, 3 purchases leave 2 and 7 leave 0, not -2. No limit gives the largest int,
  // so callers can compare without a special case.
  return limit > 0 ? std::max(limit - m_iBuyTimes, 0) : std::numeric_limits<int>::max();
}

int ShopResourcePoolDT::f_GetPrice(int count) const {
  return f_GetRisingPrice(m_Template->szNewNum, m_iBuyTimes, count);
}

AwardList ShopResourcePoolDT::f_GetPrices(int count) const {
  return {{EM_ResourceType::Money, eUserAttr_Sycee, f_GetPrice(count)}};
}

int ShopResourcePoolDT::f_GetDiscount() const {
  return f_GetNumberAt(m_Template->szDIscount, m_iBuyTimes);
}

ShopResourcePool::ShopResourcePool()
    : GoodsPool(tables().m_ShopResourceSC, SocketCommand::SC_ShopResourceInfo,
                SocketCommand::CS_ShopResourceInfo) {}

ShopResourcePool::Ref ShopResourcePool::f_GetShopPoolDtByTypeAndId(EM_ResourceType type,
                                                                   int id) const {
  // The first match wins if two rows sell the same thing.
  const auto goods = std::ranges::find_if(f_GetAll(), [&](const Ref& one) {
    return one->m_Template->iType == static_cast<int>(type) && one->m_Template->iTempId == id;
  });
  return goods == f_GetAll().end() ? nullptr : *goods;
}

void ShopResourcePool::f_Buy(int id, int num, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_ShopResourceBuy, std::move(callbacks), id, num);
}

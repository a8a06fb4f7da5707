#include "shop/shop_resource_pool.h"

#include "framework/util/math.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"

namespace {

// Of a list like "10;20;40", whose last number holds for all that follow.
int numberAt(const std::vector<int>& numbers, int index) {
  return numbers.empty() ? 0 : numbers[std::min<std::size_t>(index, numbers.size() - 1)];
}

}  // namespace

int ShopResourcePoolDT::f_GetLimit(int vipLevel) const {
  return numberAt(ccMath::f_String2ArrayInt(m_ShopResourceDT->szVipLimitTimes, ";"), vipLevel);
}

int ShopResourcePoolDT::f_GetPrice(int count) const {
  const std::vector<int> prices = ccMath::f_String2ArrayInt(m_ShopResourceDT->szNewNum, ";");
  int sum = 0;
  for (int i = 0; i < count; ++i) sum += numberAt(prices, m_iBuyTimes + i);
  return sum;
}

void ShopResourcePool::f_Init() {
  for (const ShopResourceDT* row : tables().m_ShopResourceSC.f_GetAll()) {
    const auto goods = std::make_shared<ShopResourcePoolDT>();
    goods->iId(row->iId);
    goods->m_ShopResourceDT = row;
    f_Save(goods);
  }
}

ShopResourcePool::Ref ShopResourcePool::f_GetShopPoolDtByTypeAndId(EM_ResourceType type,
                                                                   int id) const {
  const auto goods = std::ranges::find_if(f_GetAll(), [&](const Ref& one) {
    return one->m_ShopResourceDT->iType == static_cast<int>(type) &&
           one->m_ShopResourceDT->iTempId == id;
  });
  return goods == f_GetAll().end() ? nullptr : *goods;
}

void ShopResourcePool::f_GetNewShop(SocketCallbackDT callbacks) {
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    GameSocket::GetInstance().f_Ask(SocketCommand::CS_ShopResourceInfo, std::move(answer));
  });
}

void ShopResourcePool::f_Buy(int id, int num, SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_ShopResourceBuy, std::move(callbacks), id, num);
}

#include "shop/shop_resource_pool.h"

#include "framework/util/math.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"

int ShopResourcePoolDT::f_GetLimit(int vipLevel) const {
  const std::vector<int> limits = ccMath::f_String2ArrayInt(m_ShopResourceDT->szVipLimitTimes, ";");
  return limits.empty() ? 0 : limits[std::min<std::size_t>(vipLevel, limits.size() - 1)];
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

#include "challenges/tower/running_man_shop_pool.h"

#include "framework/game/events.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"

void RunningManShopPool::f_Init() {
  for (const RunningManShopDT* row : tables().m_RunningManShopSC.f_GetAll()) {
    const auto goods = std::make_shared<RunningManShopPoolDT>();
    goods->iId(row->iId);
    goods->m_Template = row;
    f_Save(goods);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &RunningManShopPool::f_Reset});
}

void RunningManShopPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_RunningManShopInit, this,
                                         &RunningManShopPool::onBought);
}

void RunningManShopPool::onBought(const RecordList<CMsg_SC_RunningManShopNode>& goods) {
  for (const auto& [id, times] : goods) {
    if (const Ref bought = f_GetForId(id))
      bought->m_iBuyTimes = times;
    else
      MessageBox::ASSERT("过关斩将商店更新不存在信息，id:{0}", id);
  }
}

void RunningManShopPool::f_ExecuteAferShopInit(SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_RunningManShopInit, std::move(callbacks));
}

void RunningManShopPool::f_RunningManShopBuy(int id, int count, SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_RunningManShopBuy, std::move(callbacks),
                                  static_cast<uint16_t>(id), static_cast<uint16_t>(count));
}

void RunningManShopPool::f_Reset() {
  for (const Ref& goods : f_GetAll())
    if (goods->m_Template->iRefreshType != 0) goods->m_iBuyTimes = 0;
}

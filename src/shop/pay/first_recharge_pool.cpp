/*
 * Knows which awards for the total paid have been taken and works out which are ready by comparing
 * the table with the recharge pool's total. The server's messages fill taken_, and the red dot is
 * counted anew after each of them.
 */
#include "shop/pay/first_recharge_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "shop/pay/recharge_pool.h"
#include "tables/base/sc_pool.h"

void FirstRechargePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_FirstRechargeInfo, this,
                                         &FirstRechargePool::Callback_Info);
}

// Ids are only added, so a message may hold the whole list or just new ones, and an id told twice
// does no harm.
void FirstRechargePool::Callback_Info(const RecordList<SC_FirstRechargeInfo>& taken) {
  for (const SC_FirstRechargeInfo& one : taken) taken_.insert(one.mId);
  f_CheckRedPoint();
}

// Reaching the amount is enough: an award at 100 is ready with exactly 100 paid.
bool FirstRechargePool::isReady(const FirstRechargeDT& award) const {
  return !isTaken(award) && pools().m_RechargePool->f_GetAllRechageMoney() >= award.iCondition;
}

bool FirstRechargePool::f_CheckIsOpen() const {
  return !std::ranges::all_of(tables().m_FirstRechargeSC.f_GetAll(),
                              [this](const FirstRechargeDT* award) { return isTaken(*award); });
}

void FirstRechargePool::f_QueryInfo(SocketCallbackDT callbacks) {
  // The total paid may have grown since the list was loaded, so the dot is counted again even when
  // nothing is asked.
  if (loaded_.f_IsLoaded()) f_CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_FirstRechargeInfo, std::move(answer));
  });
}

void FirstRechargePool::f_GetAward(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_FirstRecharge, std::move(callbacks), id);
}

void FirstRechargePool::f_CheckRedPoint() const {
  const auto ready =
      std::ranges::count_if(tables().m_FirstRechargeSC.f_GetAll(),
                            [this](const FirstRechargeDT* award) { return isReady(*award); });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::FirstRecharge, static_cast<int>(ready));
}

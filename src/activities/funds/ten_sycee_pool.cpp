/*
 * Holds the server's bit flags of taken awards and derives from them, and from the player's day,
 * what waits. The answer handler stores the flags, sets the red dot and tells the pages; asking
 * for an award leaves the flags as they are.
 */
#include "activities/funds/ten_sycee_pool.h"

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "net/messages/activity.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

void TenSyceePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_SyceeAwardInfo, this,
                                         &TenSyceePool::OnSyceeAwardInfoCallback_New);
}

// Rows beyond kMost have no flag and would count as untaken for good, so that f_CheckOpen could
// not turn false.
std::vector<const SyceeAwardDT*> TenSyceePool::f_GetAwards() {
  std::vector<const SyceeAwardDT*> awards;
  std::ranges::copy_if(tables().m_SyceeAwardSC.f_GetAll(), std::back_inserter(awards),
                       [](const SyceeAwardDT* award) { return award->iId <= kMost; });
  return awards;
}

int TenSyceePool::f_GetDay() const {
  return ccMath::f_GetTotalDaysByTime(BaseSocket::f_GetServerTime()) -
         ccMath::f_GetTotalDaysByTime(pools().m_UserData->m_CreateTime()) + 1;
}

bool TenSyceePool::f_CheckOpen() const {
  return std::ranges::any_of(f_GetAwards(),
                             [this](const SyceeAwardDT* award) { return !f_IsTaken(*award); });
}

void TenSyceePool::OnSyceeAwardInfoCallback_New(const SC_SyceeAwardInfo_New& info) {
  // Bit 0 belongs to award 1: flags of 5, binary 101, mean that awards 1 and 3 are taken.
  flags_ = info.awardFlag;
  isKnown_ = true;
  CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void TenSyceePool::CheckRedPoint() const {
  // Until an answer has come flags_ is 0 and each award would look untaken, hence isKnown_.
  const auto waits = [this, day = f_GetDay()](const SyceeAwardDT* award) {
    return isKnown_ && !f_IsTaken(*award) && award->iCondition <= day;
  };
  pools().m_ReddotMessagePool->f_MsgSet(
      EM_ReddotMsgType::TenSycee, static_cast<int>(std::ranges::count_if(f_GetAwards(), waits)));
}

void TenSyceePool::f_RequestSyceeInfo(SocketCallbackDT callbacks) {
  // Comes before the gate, as the day may have moved on even when nothing is asked.
  CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_SyceeAwardInfo, std::move(answer));
  });
}

void TenSyceePool::f_GetSyceeAward(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SyceeAward, std::move(callbacks), static_cast<int16_t>(id));
}

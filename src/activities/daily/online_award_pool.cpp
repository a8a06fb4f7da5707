/*
 * Holds the awards of the present weekday and a count of online seconds that runs on between the
 * server's messages. Callback_OnlineInfo is where the list, the taken flags and the clock change;
 * the two requests merely send. After such news the red dot is counted again and the pages are
 * told. A repeating timer also counts it, since an award can become ready without a message.
 */
#include "activities/daily/online_award_pool.h"

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/base/sc_pool.h"

void OnlineAwardPool::f_Init() {
  constexpr int kCheckEvery = 30;
  ccTimeEvent::GetInstance().f_RegEvent(kCheckEvery, true, {},
                                        {this, &OnlineAwardPool::CheckRedPoint});
}

void OnlineAwardPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_OpenServOnlineAwardInfo, this,
                                         &OnlineAwardPool::Callback_OnlineInfo);
}

// Both sides are reduced by 7, so a row with 7 matches weekday 0 and the other way round. The rows
// keep the table's order, on which the earliest-first order of the awards rests.
std::vector<const OnlineAwardDT*> OnlineAwardPool::f_GetRows(int weekday) {
  constexpr int kWeek = 7;
  std::vector<const OnlineAwardDT*> rows;
  std::ranges::copy_if(
      tables().m_OnlineAwardSC.f_GetAll(), std::back_inserter(rows),
      [weekday](const OnlineAwardDT* row) { return row->iWeek % kWeek == weekday % kWeek; });
  return rows;
}

// Adds the real time since the last message to the seconds it told: 600 told at 100.0 gives 630 at
// 130.7, as fractions are cut off. The sum is made in 64 bits before it is narrowed. Before the
// first message the result is 0.
int OnlineAwardPool::m_timeSecondToday() const {
  if (!toldAt_) return 0;
  return ccMath::f_ToInt(seconds_ + static_cast<int64_t>(App::get().clock().realTime() - *toldAt_));
}

void OnlineAwardPool::Callback_OnlineInfo(const RecordList<SC_OpenServOnlineAwardInfo>& states) {
  // The values ahead of the records carry the weekday and the seconds online so far.
  const auto [weekday, seconds] = std::pair(states.values[0], states.values[1]);
  seconds_ = std::max(seconds, 0);
  toldAt_ = App::get().clock().realTime();
  // Stores the new weekday and compares it with the old one in a single step. A different day
  // builds the list anew with nothing taken; on the same day the awards stay and just the states
  // sent are written over them.
  if (std::exchange(weekday_, weekday) != weekday) {
    awards_.clear();
    for (const OnlineAwardDT* row : f_GetRows(weekday)) awards_.push_back({row});
  }
  // A state of 0 means taken. An id that is not among today's awards is logged and passed over.
  for (const SC_OpenServOnlineAwardInfo& state : states) {
    const auto award = std::ranges::find_if(awards_, [&state](const OnlineAwardPoolDT& one) {
      return one.m_OnlineAwardDT->iId == state.Id;
    });
    if (award == awards_.end())
      MessageBox::DEBUG("服务器数据错误");
    else
      award->m_isGet = state.state == 0;
  }
  // Has to come after the clock and the flags are set, because the count is made from both.
  CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void OnlineAwardPool::CheckRedPoint() {
  const auto ready = std::ranges::count_if(awards_, [this](const OnlineAwardPoolDT& award) {
    return !award.m_isGet && f_IsReached(award);
  });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::OnlineAward, static_cast<int>(ready));
}

void OnlineAwardPool::f_QueryInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_OpenServOnlineAwardInfo, std::move(callbacks));
}

void OnlineAwardPool::f_GetAward(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_OpenServOnlineAward, std::move(callbacks), static_cast<int32_t>(id));
}

/*
 * Keeps the notices that arrive and looks every second for one whose start time has come.
 * f_StarTime starts the timer afresh and raise does the looking; once a notice has been taken up,
 * the timer rests until f_StarTime is called again.
 */
#include "ui/notice/game_notice_pool.h"

#include <algorithm>

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "net/conn/game_socket.h"
#include "services/static_value.h"

namespace {

constexpr double kLookEvery = 1;  // seconds

}  // namespace

void GameNoticePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_GameNotice, this,
                                         &GameNoticePool::onNotice);
}

void GameNoticePool::onNotice(const CMsc_SC_GameNotice& notice) {
  // A notice sent again under the same id replaces the earlier one.
  std::erase_if(notices_, [&](const auto& other) { return other.uMsgId == notice.uMsgId; });
  notices_.push_back(notice);
  f_StarTime();
}

void GameNoticePool::f_StarTime() {
  stopTime();
  timer_ =
      ccTimeEvent::GetInstance().f_RegEvent(kLookEvery, true, {}, {this, &GameNoticePool::raise});
  raise();
}

void GameNoticePool::stopTime() {
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(timer_, kNone));
}

void GameNoticePool::raise() {
  if (notices_.empty()) return stopTime();
  // The timer keeps running in other scenes, so a notice that is due waits for the main one.
  if (staticValue().m_curScene != EM_Scene::GameMain) return;
  const int64_t now = session().f_GetServerTime();
  const auto due =
      std::ranges::find_if(notices_, [&](const auto& notice) { return notice.uStartTime <= now; });
  if (due == notices_.end()) return;
  // A copy, because the stored entry is erased below while the receiver may still hold its notice.
  const auto notice = std::make_shared<CMsc_SC_GameNotice>(*due);
  if (uiEvents().f_Broadcast(UIMessageDef::UI_OpenGameNotice, notice) == 0) return;
  notices_.erase(due);
  stopTime();
}

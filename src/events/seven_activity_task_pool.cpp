#include "events/seven_activity_task_pool.h"

#include "framework/game/events.h"
#include "net/conn/game_socket.h"

namespace {

constexpr int kLasts = 10 * 24 * 3600;  // seconds

}  // namespace

void SevenActivityTaskPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_OpenServTime, this,
                                         &SevenActivityTaskPool::SaveOpenSeverTime);
}

void SevenActivityTaskPool::f_GetOpenTime() {
  GameSocket::GetInstance().f_SendBuf(SocketCommand::CS_OpenServTime, 1);
}

bool SevenActivityTaskPool::f_IsOpen() const {
  return openTime_ - session().f_GetServerTime() + kLasts >= 0;
}

void SevenActivityTaskPool::SaveOpenSeverTime(const struct OpenSeverTime& time) {
  openTime_ = time.value1;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UpdateSevenBtn);
}

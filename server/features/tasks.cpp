// The chain of main tasks, and the days of the new server.
#include "net/messages/friends.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/task_daily.h"

namespace server {

namespace {

constexpr int kReachLevel = 30;  // iCondition of the tasks that the leader's level fulfils

int32_t startTask(Player& player, ReadBuf& request) {
  const TaskDailyDT* task = gameData().m_TaskDailySC.f_GetSC(request.f_ReadInt());
  if (!task) return eOR_ParamErr;
  const int done = task->iCondition == kReachLevel ? player.level() : 0;
  player.put(SC_TaskMainInit{.uTaskId = task->iId, .uValue = done});
  return OR_Succeed;
}

int32_t payForTask(Player& player, ReadBuf& /*request*/) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  if (!row || task->uValue < row->iConditionParam || task->uAwardTimes > 0) return eOR_ParamErr;
  task->uAwardTimes = 1;
  player.put(*task);
  player.give(EM_ResourceType::Money, eUserAttr_Money, row->iAwardMoney);
  return OR_Succeed;
}

// For each player the server has opened when he came.
int32_t tellOpening(Player& player, ReadBuf& /*request*/) {
  player.push(OpenSeverTime{player.role.createTime});
  return OR_Succeed;
}

}  // namespace

void addTasks(Realm& realm) {
  realm.on(SocketCommand::CS_TaskMainInit, startTask);
  realm.on(SocketCommand::CS_TaskMainAward, payForTask);
  realm.on(SocketCommand::CS_OpenServTime, tellOpening);
}

}  // namespace server

/*
 * Holds the main task's state as the server last sent it and reads the matching rows from the task
 * table. Requests change nothing here: only onTask replaces the state, and it does so before it
 * tells the pages, which read it while they redraw.
 */
#include "home/main_task_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/social/task_daily.h"

void MainTaskPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_TaskMainInit, this,
                                         &MainTaskPool::onTask);
}

void MainTaskPool::onTask(const SC_TaskMainInit& state) {
  state_ = state;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_TASKMAINUPDATE);
}

const TaskDailyDT* MainTaskPool::m_Task() const {
  return tables().m_TaskDailySC.f_GetSC(state_.uTaskId);
}

bool MainTaskPool::isDone() const {
  const TaskDailyDT* task = m_Task();
  // An id that the table lacks counts as not done.
  return task && state_.uValue >= task->iConditionParam;
}

const TaskDailyDT* MainTaskPool::f_GetNextMainTask() const {
  constexpr int kMainLine = 2;
  // With main tasks 11, 12 and 13 in table order and 12 current, the loop passes 12 and returns
  // 13. Before the first start it returns 11.
  bool isReached = !isStarted();
  for (const TaskDailyDT* task : tables().m_TaskDailySC.f_GetAll()) {
    if (task->iTaskType != kMainLine) continue;
    if (isReached) return task;
    isReached = task->iId == state_.uTaskId;
  }
  return nullptr;
}

void MainTaskPool::f_TaskMainInit(int taskId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TaskMainInit, std::move(callbacks), taskId);
}

void MainTaskPool::f_TaskTaskMainAward(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TaskMainAward, std::move(callbacks));
}

// The main task: one goal after the other that leads a player through the game.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/friends.h"

struct TaskDailyDT;

// Pages hear UIMessageDef::UI_TASKMAINUPDATE when it has changed.
class MainTaskPool : public Tracked {
 public:
  void RegSocketMessage();

  // --- The current one, once the first has been started ---
  bool isStarted() const { return state_.uTaskId > 0; }
  const TaskDailyDT* m_Task() const;  // null when the table has none such
  int mMainTaskValue() const { return state_.uValue; }
  bool isDone() const;
  bool isPaid() const { return state_.uAwardTimes > 0; }
  // The one after it, or the first. Null at the end of the chain.
  const TaskDailyDT* f_GetNextMainTask() const;

  // --- Requests ---
  void f_TaskMainInit(int taskId, SocketCallbackDT callbacks);  // starts one
  void f_TaskTaskMainAward(SocketCallbackDT callbacks);

 private:
  void onTask(const SC_TaskMainInit& state);

  SC_TaskMainInit state_;
};

// The tasks of a day, the points that they bring, and the boxes that these open.
#pragma once

#include "net/messages/friends.h"
#include "playerdata/award_box.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "social/tasks/task_rules.h"
#include "social/tasks/task_state.h"
#include "tables/social/task_daily.h"

struct TaskDailyPoolDT : BasePoolDT<int64_t> {
  explicit TaskDailyPoolDT(const TaskDailyDT& row);

  const TaskDailyDT* mTemplate;
  int mProgress = 0;
  bool isAwarded = false;  // today

  EM_TaskState mTaskState() const;
  TaskRules::Pay f_GetPay() const;  // at the player's level
};

struct TaskBoxInfo {
  int mBoxId = 0;     // of the award table
  int mBoxScore = 0;  // that it takes
  EM_BoxGetState mBoxState = EM_BoxGetState::Invalid;
};

// A record for each daily task of the table; the main task has a pool of its own.
class TaskDailyPool : public BasePool<TaskDailyPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // Those of the player's level: first what can be taken, then what is to be done.
  List CurLvTaskList() const;
  int mScore() const { return boxes_.uScore; }
  int mScoreMax() const;  // that fills the bar; at least 1
  TaskBoxInfo f_GetBoxInfo(int index) const;

  void f_ExecuteAfterInit(SocketCallbackDT callbacks);  // asks once a day, and counts the red dot

  // --- Requests ---
  void f_TaskDailyAwarded(int taskId, SocketCallbackDT callbacks);
  void f_TaskBoxAwarded(int index, SocketCallbackDT callbacks);

 private:
  void f_CheckRedPoint();
  void onProgress(const RecordList<SC_TaskDailyData>& kinds);
  void onAwarded(const RecordList<basicNode1>& tasks);
  void onBoxes(const SC_TaskBox& boxes);
  void onNextDay();

  SC_TaskBox boxes_;
  LoadGate loaded_{LoadGate::Again::NextDay};
};

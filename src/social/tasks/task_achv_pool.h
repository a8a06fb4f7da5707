// The achievements: a line for each measure of the player's standing, with one goal after the
// other.
#pragma once

#include "net/messages/friends.h"
#include "playerdata/achievement.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "social/tasks/task_state.h"
#include "tables/social/task_achievement.h"

// Its key is an EM_AchievementTaskCondition.
struct TaskAchvPoolDT : BasePoolDT<int64_t> {
  const TaskAchievementDT* mTemplate = nullptr;  // the next goal; null when all are reached
  int mProgress = 0;

  EM_TaskState mTaskState() const;
};

class TaskAchvPool : public BasePool<TaskAchvPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // Those of the player's level that have a goal: first what can be taken.
  List CurTaskPoolList() const;

  void f_ExecuteAfterInit(SocketCallbackDT callbacks);  // asks once, and counts the red dot

  void f_GetAchievementAward(int kind, SocketCallbackDT callbacks);

 private:
  void f_CheckRedPoint();
  void onLines(const RecordList<SC_TaskAchievementInfo>& lines);
  void onProgress(const Arg& progress);
  Ref find(int kind) const;  // null after a report that there is none

  LoadGate loaded_;
};

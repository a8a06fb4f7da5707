/*
 * Holds the day's tasks and the state of the score boxes. Records are made from the table once;
 * the server's messages then change progress, awards and boxes, and the next day clears them.
 * Every such change ends in f_CheckRedPoint, which counts all that can be taken. The requests
 * change nothing here themselves.
 */
#include "social/tasks/task_daily_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/digits.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/social/task_box.h"

namespace {

int playerLevel() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

}  // namespace

TaskDailyPoolDT::TaskDailyPoolDT(const TaskDailyDT& row) : mTemplate(&row) {
  iId(row.iId);
  // The condition is the second key by which onProgress finds its tasks.
  iData1(row.iCondition);
}

EM_TaskState TaskDailyPoolDT::mTaskState() const {
  using enum EM_TaskState;
  // Comes before the progress, which stays at the goal after the award was taken.
  if (isAwarded) return AlreadyAward;
  return mProgress >= mTemplate->iConditionParam ? Finish : Unfinished;
}

TaskRules::Pay TaskDailyPoolDT::f_GetPay() const {
  return TaskRules::f_GetPay(*mTemplate, playerLevel());
}

// --- Setting up ---

void TaskDailyPool::f_Init() {
  for (const TaskDailyDT* row : tables().m_TaskDailySC.f_GetAll())
    if (row->iTaskType == TaskRules::kDaily) f_Save(std::make_shared<TaskDailyPoolDT>(*row));
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &TaskDailyPool::onNextDay});
  // The level decides which tasks are offered and which row of boxes holds, so the count may
  // change with it.
  gameEvents().f_AddListener(MessageDef::PlayerLvUpdate, {this, &TaskDailyPool::f_CheckRedPoint});
}

void TaskDailyPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_TaskDaily, this, &TaskDailyPool::onProgress);
  game.f_RegMessage(SocketCommand::SC_TaskDailyAwarded, this, &TaskDailyPool::onAwarded);
  game.f_RegMessage(SocketCommand::SC_TaskBox, this, &TaskDailyPool::onBoxes);
}

// --- What there is ---

TaskDailyPool::List TaskDailyPool::CurLvTaskList() const {
  List offered;
  std::ranges::copy_if(f_GetAll(), std::back_inserter(offered),
                       [level = playerLevel()](const Ref& task) {
                         return TaskRules::f_IsDailyTask(*task->mTemplate, level);
                       });
  // Tasks of equal state follow their ids.
  std::ranges::sort(offered, {},
                    [](const Ref& task) { return std::pair(task->mTaskState(), task->iId()); });
  return offered;
}

int TaskDailyPool::mScoreMax() const {
  const TaskBoxDT* boxes = TaskRules::f_GetBoxes(playerLevel());
  // The page divides by this to fill its bar, so it must not be 0, even where no row fits the
  // level.
  return boxes ? std::max(boxes->iScoreMax, 1) : 1;
}

TaskBoxInfo TaskDailyPool::f_GetBoxInfo(int index) const {
  using enum EM_BoxGetState;
  const TaskBoxDT* boxes = TaskRules::f_GetBoxes(playerLevel());
  // The index is tested here because TaskRules::f_GetBox does not test it.
  if (!boxes || index < 0 || index >= TaskRules::kBoxes) return {};
  const auto [award, score] = TaskRules::f_GetBox(*boxes, index);
  const bool isTaken = f_GetDigit(boxes_.uFlag, TaskRules::kBoxes, index) != 0;
  // The order matters: a box without an award is Invalid whatever the flag says, and one that was
  // taken stays AlreadyGet whatever the score. For a box that needs 60, a score of 59 gives Lock
  // and 60 gives CanGet.
  const EM_BoxGetState state = award == 0         ? Invalid
                               : isTaken          ? AlreadyGet
                               : mScore() < score ? Lock
                                                  : CanGet;
  return {award, score, state};
}

void TaskDailyPool::f_CheckRedPoint() {
  int waiting = 0;
  // A comparison counts as 1 or 0, so tasks and boxes add up to one number.
  for (const Ref& task : CurLvTaskList()) waiting += task->mTaskState() == EM_TaskState::Finish;
  for (int i = 0; i < TaskRules::kBoxes; ++i)
    waiting += f_GetBoxInfo(i).mBoxState == EM_BoxGetState::CanGet;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::TaskPage_Daily, waiting);
}

// --- What the server says: always changes of what the table has ---

void TaskDailyPool::onProgress(const RecordList<SC_TaskDailyData>& kinds) {
  // Several tasks can share a condition: if one asks for 1 and another for 3, a report of 2
  // finishes the first and leaves the second at 2.
  for (const auto& [kind, value] : kinds)
    for (const Ref& task : f_GetAllForData1(kind)) task->mProgress = value;
  f_CheckRedPoint();
}

void TaskDailyPool::onAwarded(const RecordList<basicNode1>& tasks) {
  // An unknown id is reported, and the rest of the message still counts.
  for (const auto& [id] : tasks) {
    if (const Ref task = f_GetForId(id))
      task->isAwarded = true;
    else
      MessageBox::ASSERT("服务器发的日常任务Id 不存在 Id:{0}", id);
  }
  f_CheckRedPoint();
}

void TaskDailyPool::onBoxes(const SC_TaskBox& boxes) {
  // The message replaces score and flags together. m_iTaskScore is a copy for readers of the user
  // data and has to follow at every change.
  boxes_ = boxes;
  pools().m_UserData->m_iTaskScore = mScore();
  f_CheckRedPoint();
}

void TaskDailyPool::onNextDay() {
  for (const Ref& task : f_GetAll()) {
    task->mProgress = 0;
    task->isAwarded = false;
  }
  // An empty message clears the score and the taken boxes, and counts the red dot once the tasks
  // are reset.
  onBoxes({});
}

// --- Requests ---

void TaskDailyPool::f_ExecuteAfterInit(SocketCallbackDT callbacks) {
  // The dot shows what is known at once; the handlers count again when the server's data comes.
  f_CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_TaskDaily, std::move(answer));
  });
}

void TaskDailyPool::f_TaskDailyAwarded(int taskId, SocketCallbackDT callbacks) {
  // The task is marked as taken by onAwarded, not by the answer to this request.
  ask(SocketCommand::CS_TaskDailyAward, std::move(callbacks), taskId);
}

void TaskDailyPool::f_TaskBoxAwarded(int index, SocketCallbackDT callbacks) {
  const TaskBoxDT* boxes = TaskRules::f_GetBoxes(playerLevel());
  // Boxes are counted from 1 in the message, so index 0 goes out as 1. The id is that of the row
  // for the current level, or 0 if there is none.
  ask(SocketCommand::CS_TaskBox, std::move(callbacks), boxes ? boxes->iId : 0,
      static_cast<uint8_t>(index + 1));
}

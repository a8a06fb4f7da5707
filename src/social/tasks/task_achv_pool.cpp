/*
 * Keeps one line for each kind of achievement, with its next goal and the progress towards it.
 * f_Init makes the lines, and afterwards they are only updated: the server's message sets the
 * goals and the progress that it counts, while a local event sets the progress of the other kinds.
 * Both paths end by counting the red dot again.
 */
#include "social/tasks/task_achv_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "social/tasks/task_rules.h"

namespace {

using enum EM_AchievementTaskCondition;

// f_Init walks this range by number, so a kind outside it gets no line and find reports it.
constexpr int kFirst = static_cast<int>(eAchv_Level),
              kLast = static_cast<int>(eAchv_2TreasureFormationCards);

// The others are what the client knows itself.
bool isCountedByServer(int kind) {
  // Both handlers ask this, so that the progress of a kind has one source: onLines drops the
  // server's value for the others, and onProgress rejects a local value for these.
  return kind >= static_cast<int>(eAchv_HelpAgainstRiot) &&
         kind <= static_cast<int>(eAchv_CrusadeRebel);
}

}  // namespace

EM_TaskState TaskAchvPoolDT::mTaskState() const {
  using enum EM_TaskState;
  // Tested first, as there is no goal to compare with. For a goal of 10, a progress of 9 is
  // Unfinished and 10 is Finish.
  if (!mTemplate) return AlreadyAward;
  return mProgress >= mTemplate->iConditionParam ? Finish : Unfinished;
}

void TaskAchvPool::f_Init() {
  for (int kind = kFirst; kind <= kLast; ++kind) {
    const auto line = std::make_shared<TaskAchvPoolDT>();
    line->iId(kind);
    // No goal has been reached yet as far as is known, so 0 picks the first one until the server
    // names the last.
    line->mTemplate = TaskRules::f_GetNextAchievement(kind, 0);
    f_Save(line);
  }
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, {this, &TaskAchvPool::onProgress});
  // A new level can open lines in CurTaskPoolList, and so change the count.
  gameEvents().f_AddListener(MessageDef::PlayerLvUpdate, {this, &TaskAchvPool::f_CheckRedPoint});
}

void TaskAchvPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_TaskAchievement, this,
                                         &TaskAchvPool::onLines);
}

TaskAchvPool::List TaskAchvPool::CurTaskPoolList() const {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  List lines;
  std::ranges::copy_if(f_GetAll(), std::back_inserter(lines), [level](const Ref& line) {
    return line->mTemplate && line->mTemplate->iOpenLv <= level;
  });
  // Lines of equal state are ordered by kind, which keeps their places steady between two
  // drawings.
  std::ranges::sort(lines, {},
                    [](const Ref& line) { return std::pair(line->mTaskState(), line->iId()); });
  return lines;
}

void TaskAchvPool::f_CheckRedPoint() {
  const auto isReached = [](const Ref& line) { return line->mTaskState() == EM_TaskState::Finish; };
  pools().m_ReddotMessagePool->f_MsgSet(
      EM_ReddotMsgType::TaskPage_Achievement,
      static_cast<int>(std::ranges::count_if(CurTaskPoolList(), isReached)));
}

TaskAchvPool::Ref TaskAchvPool::find(int kind) const {
  const Ref line = f_GetForId(kind);
  if (!line) MessageBox::ASSERT("成就任务类型存在前端没有处理的类型 TypeId:{0}", kind);
  return line;
}

void TaskAchvPool::onLines(const RecordList<SC_TaskAchievementInfo>& lines) {
  for (const auto& [kind, value, lastId] : lines) {
    const Ref line = find(kind);
    if (!line) continue;
    // If lastId is 5, the goal becomes the first row of this kind with an id above 5, or null when
    // none is left.
    line->mTemplate = TaskRules::f_GetNextAchievement(kind, lastId);
    if (isCountedByServer(kind)) line->mProgress = value;
  }
  f_CheckRedPoint();
}

void TaskAchvPool::onProgress(const Arg& progress) {
  // The event must carry an AchievementProgress; its value replaces the old progress and is not
  // added.
  const auto [condition, value] = *progress.object<AchievementProgress>();
  const int kind = static_cast<int>(condition);
  if (isCountedByServer(kind))
    return MessageBox::ASSERT("前端本地更新进度存在问题，TypeId：{0}", kind);
  const Ref line = find(kind);
  if (!line) return;
  line->mProgress = value;
  f_CheckRedPoint();
}

void TaskAchvPool::f_ExecuteAfterInit(SocketCallbackDT callbacks) {
  // Counts what is known already, without waiting for the answer.
  f_CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_TaskAchievement, std::move(answer));
  });
}

void TaskAchvPool::f_GetAchievementAward(int kind, SocketCallbackDT callbacks) {
  // The kind travels as one byte. The line moves to its next goal when onLines hears of it, not
  // here.
  ask(SocketCommand::CS_TaskAchievementAward, std::move(callbacks), static_cast<uint8_t>(kind));
}

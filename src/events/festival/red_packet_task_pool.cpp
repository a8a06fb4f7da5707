/*
 * Builds the tasks from their table and splits them into ordinary tasks and recruit gifts by the
 * kind kept in iData1. Progress arrives per kind and the taken state per task, in two separate
 * messages, and each handler recounts the dots.
 */
#include "events/festival/red_packet_task_pool.h"

#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/events/red_packet_task.h"
#include "tables/util/common_tools.h"

// The first number of a record is the kind of its task.
void RedPacketTaskPool::f_Init() {
  for (const RedPacketTaskDT* row : tables().m_RedPacketTaskSC.f_GetAll()) {
    const auto task = std::make_shared<FestivalAwardDT>();
    task->iId(row->iId);
    // The kind links the task to its entry in progress_ and decides which of the two lists it
    // appears in.
    task->iData1(row->iTaskType);
    task->szTitle = CommonTools::f_Replace(std::string(row->szDesc), "【x】",
                                           std::to_string(row->iConditonParam));
    task->awards = f_GetAwards(*row);
    task->iCondition = row->iConditonParam;
    task->iFirstDay = row->iTimeBegin;
    task->iEndDay = row->iTimeEnd;
    task->dot = row->iTaskType == mRecruitGiftTaskID ? EM_ReddotMsgType::RecruitGift
                                                     : EM_ReddotMsgType::RedPacketTask;
    task->szUIName = row->szUIName;
    task->iUIParam = row->iUIParam;
    f_Save(task);
  }
}

void RedPacketTaskPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_RedPacketTaskInfo, this, &RedPacketTaskPool::onProgress);
  game.f_RegMessage(SocketCommand::SC_RedPacketTaskState, this, &RedPacketTaskPool::onTaken);
}

AwardList RedPacketTaskPool::f_GetAwards(const RedPacketTaskDT& row) {
  AwardList awards;
  // A column without a semicolon is left out. The list gathered so far is handed to readAwards and
  // taken back, so the awards of the three columns add up.
  for (const RowText& award : {row.szAward1, row.szAward2, row.szAward3})
    if (award.find(';') != award.npos) awards = readAwards(award, {}, std::move(awards));
  return awards;
}

// Shows one open task of each kind: the first not yet taken, or the last one if all are taken.
// With A taken and B and C not, A is added, B replaces it at the end of the list, and C is skipped
// because B is still to be done.
RedPacketTaskPool::List RedPacketTaskPool::f_GetTasks() const {
  List shown;
  for (const Ref& task : f_GetAll()) {
    if (task->iData1() == mRecruitGiftTaskID || !task->window().isOpen()) continue;
    const auto same =
        std::ranges::find(shown, task->iData1(), [](const Ref& other) { return other->iData1(); });
    if (same != shown.end() && !(*same)->isTaken()) continue;
    if (same != shown.end()) shown.erase(same);
    shown.push_back(task);
  }
  return shown;
}

RedPacketTaskPool::List RedPacketTaskPool::f_GetRecruitGifts() const {
  List shown = f_GetAllForData1(mRecruitGiftTaskID);
  std::erase_if(shown, [](const Ref& task) { return !task->window().isOpen(); });
  return shown;
}

// Tasks of one kind share their progress and differ only in their condition. A kind not yet
// reported counts as 0.
int RedPacketTaskPool::f_GetProgress(const FestivalAwardDT& task, int /*sum*/) const {
  const auto progress = progress_.find(task.iData1());
  return progress == progress_.end() ? 0 : progress->second;
}

void RedPacketTaskPool::onProgress(const RecordList<SC_RedPacketTaskTypeUpdate>& kinds) {
  // The number replaces the old one and is not added to it; kinds that the message leaves out keep
  // theirs.
  for (const auto& [kind, progress] : kinds) progress_[kind] = progress;
  f_CheckRedPoint();
}

void RedPacketTaskPool::onTaken(const RecordList<SC_RedPacketTaskInfo>& tasks) {
  // Zero times passes false, so a record can also mark a task as not taken.
  for (const auto& [id, times] : tasks) f_SetTaken(id, times > 0);
  f_CheckRedPoint();
}

// The tasks of a festival, which bring red packets; those for recruiting have a tab of their own.
#pragma once

#include "events/festival/festival_award_pool.h"
#include "net/messages/activity.h"

struct RedPacketTaskDT;

class RedPacketTaskPool : public FestivalAwardPool {
 public:
  static constexpr int mRecruitGiftTaskID = 12;  // kind of tasks

  RedPacketTaskPool()
      : FestivalAwardPool(SocketCommand::CS_RedPacketTaskInfo, SocketCommand::CS_RedPacketTask) {}
  void f_Init() override;
  void RegSocketMessage() override;

  static AwardList f_GetAwards(const RedPacketTaskDT& row);  // a column may have none
  // Of each kind the first that is left to take, or else the last one.
  List f_GetTasks() const;
  List f_GetRecruitGifts() const;

 private:
  int f_GetProgress(const FestivalAwardDT& task, int sum) const override;
  void onProgress(const RecordList<SC_RedPacketTaskTypeUpdate>& kinds);
  void onTaken(const RecordList<SC_RedPacketTaskInfo>& tasks);

  std::map<int, int> progress_;  // by kind
};

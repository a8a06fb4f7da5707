// What the player has spent day by day, and what festivals give for it.
#pragma once

#include "events/festival/festival_award_pool.h"
#include "net/messages/activity.h"
#include "net/messages/common.h"

// A day; its id is the date, yyyymmdd.
struct HistoryConstPoolDT : BasePoolDT<int64_t> {
  int m_iConst = 0;  // ingots
};

class HistoryConstPool : public ListPool<HistoryConstPoolDT, SC_HistoryConst> {
 public:
  HistoryConstPool() : ListPool(SocketCommand::SC_CostRecord) { addsUnknown = true; }

  int f_GetAppointTimeRanges(const TimeWindow& days) const;

 private:
  void f_Read(HistoryConstPoolDT& day, const SC_HistoryConst& message) override {
    day.m_iConst = message.uCost;
  }
  void f_ListChanged() override;  // an award may wait for it
};

class TotalConsumptionPool : public FestivalAwardPool {
 public:
  TotalConsumptionPool()
      : FestivalAwardPool(SocketCommand::CS_NewYearSyceeConsumeInfo,
                          SocketCommand::CS_NewYearSyceeConsume) {}
  void f_Init() override;
  void RegSocketMessage() override;

 private:
  int f_GetSum(const TimeWindow& days) const override;
  void onTaken(const RecordList<SC_TotalConsumotion>& awards);
};

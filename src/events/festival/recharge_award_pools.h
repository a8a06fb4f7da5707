// Awards for what was recharged during a festival: at once, and altogether.
#pragma once

#include "events/festival/festival_award_pool.h"
#include "net/messages/activity.h"

// For one payment of just this much.
class SingleRechargePool : public FestivalAwardPool {
 public:
  SingleRechargePool()
      : FestivalAwardPool(SocketCommand::CS_NewYearRechargeAwardInfo,
                          SocketCommand::CS_NewYearSingleRechargeAward) {}
  void f_Init() override;
  void RegSocketMessage() override;

 private:
  int f_GetProgress(const FestivalAwardDT& award, int sum) const override;
  void onTaken(const RecordList<SC_NewYearRechargeAwardInfo>& awards);
};

// For all payments together.
class MutiRechargePool : public FestivalAwardPool {
 public:
  MutiRechargePool()
      : FestivalAwardPool(SocketCommand::CS_NewYearRechargeAwardInfo,
                          SocketCommand::CS_NewYearMultiRechargeAward) {}
  void f_Init() override;
  void RegSocketMessage() override;

 private:
  int f_GetSum(const TimeWindow& days) const override;
  void onTaken(const RecordList<SC_NewYearRechargeAwardInfo>& awards);
};

// The festival's sign-in: one award a day, in their order, for who recharges on that day.
#pragma once

#include "events/festival/festival_award_pool.h"
#include "net/messages/activity.h"
#include "tables/events/new_year_sign.h"

class NewYearSignPool : public FestivalAwardPool {
 public:
  NewYearSignPool()
      : FestivalAwardPool(SocketCommand::CS_NewYearSignInfo, SocketCommand::CS_NewYearSign) {}
  void f_Init() override;
  void RegSocketMessage() override;
  // The server knows which one is next.
  void f_GetAward(int day, SocketCallbackDT callbacks) override;

  static AwardList f_GetAwards(const NewYearSignDT& row);
  // When the awards begin anew; 0 while there is no sign-in.
  int64_t f_GetCycleEnd() const;
  // The player has seen what these awards take: their dot is out until they begin anew.
  void f_SetSeen();

 private:
  int f_GetSum(const TimeWindow& days) const override;
  bool f_Waits(const FestivalAwardDT& day) const override;
  void onSigned(const SC_NewYearSignInfo& told);
};

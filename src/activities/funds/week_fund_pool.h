// The fund of a week: whoever recharges enough while it is on sale gets an award for each of its
// seven days.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/activity.h"
#include "playerdata/award.h"
#include "tables/activities/week_fund.h"

// Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class WeekFundPool : public Tracked {
 public:
  enum EM_WeekFundGetState : uint8_t { NoGet, CanGet, HasGet, OverGet };  // of a day
  static constexpr int kDays = 7;
  static constexpr int kFirstFund = 1;    // that of the player's first week
  static constexpr int kDaysAfter = 3;    // that buyers have to take what is left
  static constexpr int kLaterFunds = 13;  // days after the player's first one that they begin

  void RegSocketMessage();

  const WeekFundDT* f_GetCurWeekFund() const;  // null = none is known
  bool f_IsBought() const { return info_.buyTime != 0; }
  EM_WeekFundGetState f_GetState(int day) const;  // from 0
  // The request names no day, so they have to be taken one after the other.
  int f_GetNextDay() const;  // kDays = none can be taken
  static AwardList f_GetAwards(const WeekFundDT& fund, int day);
  int64_t f_GetEnd() const;  // of the sale, or for whoever has bought it, of the awards
  bool f_CheckWeekFundOpen() const;

  // Whether a recharge has bought it, only the answer tells.
  void f_QueryWeekFundInfo(SocketCallbackDT callbacks);
  void f_GetWeekFundAward(SocketCallbackDT callbacks);

 private:
  void CallbackWeekFundInfo(const SC_WeekFundInfo& info);
  void f_CheckWeekFundRedPoint() const;

  SC_WeekFundInfo info_;
};

// What the player has paid: how often each tier, and when. Activities, festivals and VIP gifts go
// by it.
#pragma once

#include <map>
#include <vector>

#include "net/messages/shop.h"
#include "net/router/message_router.h"
#include "playerdata/time_window.h"

// Sums are in yuan. What this client does not know costs nothing. Pages hear of payments by
// UIMessageDef::UI_UPDATE_USERINFOR.
class RechargePool : public Tracked {
 public:
  void RegSocketMessage();

  int f_GetTimes(int tier) const;  // that it was bought
  int f_GetAllRechageMoney() const;
  int f_GetAllRechageMoney(const TimeWindow& window) const;  // without its last second
  int f_GetAllRechageMoneyToday() const;
  int f_GetDayRechageMoneyMax(const DateTime& day) const;  // of that date
  // Whether one of them alone was this much.
  bool f_GetIsSingleRecharge(int money, const TimeWindow& window) const;
  // Whether it was ever bought. Whether it still runs is told by its days.
  bool f_GetMonthCard(int tier) const;
  int f_GetPayRecordCount() const { return static_cast<int>(payments_.size()); }

 private:
  using Payment = CMsg_SC_PccaccyRecordInfoNode;

  void onHistory(const SC_RechargeHistory& history);
  void onPayments(const RecordList<Payment>& payments);
  template <class Wanted>
  int sum(Wanted wanted) const;

  std::map<int, int> times_;  // by tier
  std::vector<Payment> payments_;
  int login_ = 0;  // of the list that is there
};

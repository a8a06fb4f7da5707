// The wheel of fortune, which multiplies what the player stakes.
#pragma once

#include <string>
#include <vector>

#include "net/messages/activity.h"
#include "net/router/message_router.h"
#include "playerdata/lists/load_gate.h"
#include "tables/events/descend_fortune.h"

class SkyFortunePool : public Tracked {
 public:
  void RegSocketMessage();

  int64_t f_GetEnd() const;  // of the days on which it turns; 0 = it does not
  // Those of a day follow each other, with higher and higher stakes.
  int f_GetAllowance() const;  // how many the player's VIP level grants
  int mTimes() const { return times_; }
  const DescendFortuneDT* f_GetNext() const;  // null behind the last one
  static std::vector<int> f_GetMultipliers(const DescendFortuneDT& spin);  // in hundredths

  int m_GetSyceeTime() const { return won_; }  // multiplier of the last spin; 0 = not known
  // The last winners, as they are shown.
  const std::vector<std::string>& listRecordFortune() const { return records_; }

  void f_QueryInfo(SocketCallbackDT callbacks);  // once a day
  void f_QueryRecord(SocketCallbackDT callbacks);
  void f_Fortune(SocketCallbackDT callbacks);

 private:
  void CallbackInfo(const SC_DescendFortuneInfo& info);
  void CallbackFortune(const SC_DescendFortune& fortune);
  void Callback_RecordData_Update(const RecordList<SC_DescendForuneRecord>& records);
  void CheckRedPoint() const;

  LoadGate loaded_{LoadGate::Again::NextDay};
  int times_ = 0;  // spins today
  int won_ = 0;
  int openDay_ = 0;  // of the server
  std::vector<std::string> records_;
};

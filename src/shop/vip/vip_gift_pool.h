// The gift of the player's VIP level: free, once a day.
#pragma once

#include "net/messages/activity.h"
#include "playerdata/lists/load_gate.h"

class VipGiftPool : public Tracked {
 public:
  void f_Init();
  void RegSocketMessage();

  bool mIsGetToday() const { return isTaken_; }
  void f_RequestInfo(SocketCallbackDT callbacks);  // asks once a day
  void f_GetAward(int vipLevel, SocketCallbackDT callbacks);

 private:
  void OnInfoCallback(const SC_VipGiftInfo& gift) { take(gift.iGet > 0); }
  void take(bool isTaken);
  void CheckRedPoint();

  bool isTaken_ = false;
  LoadGate loaded_{LoadGate::Again::NextDay};
};

// Awards for all that the player has ever paid, each to be taken once.
#pragma once

#include <set>

#include "net/messages/shop.h"
#include "net/router/message_router.h"
#include "playerdata/lists/load_gate.h"
#include "tables/shop/first_recharge.h"

class FirstRechargePool : public Tracked {
 public:
  void RegSocketMessage();

  bool isTaken(const FirstRechargeDT& award) const { return taken_.contains(award.iId); }
  bool isReady(const FirstRechargeDT& award) const;
  bool f_CheckIsOpen() const;                    // until all of them are taken
  void f_QueryInfo(SocketCallbackDT callbacks);  // asks once
  void f_GetAward(int id, SocketCallbackDT callbacks);
  void f_CheckRedPoint() const;

 private:
  void Callback_Info(const RecordList<SC_FirstRechargeInfo>& taken);

  std::set<int> taken_;
  LoadGate loaded_;
};

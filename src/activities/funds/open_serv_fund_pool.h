// The opening fund: bought once, it pays with each step of the player's level. The more players buy
// it, the more there is for everybody.
#pragma once

#include <set>

#include "net/messages/activity.h"
#include "playerdata/lists/load_gate.h"
#include "tables/activities/open_serv_fund.h"

// Pages hear of all news by UIMessageDef::UI_UPDATE_USERINFOR.
class OpenServFundPool : public Tracked {
 public:
  enum EM_OpenServFundType { OpenServFund = 1, OpenWelfare };  // of rows
  static constexpr int kPrice = 1000, kVipNeeded = 2;
  using Awards = std::vector<const OpenServFundDT*>;

  void RegSocketMessage();

  static Awards f_GetAwards(EM_OpenServFundType type);  // the easiest one first
  // What an award of the fund is worth: half as much again from VIP 5 on, twice as much from VIP 8.
  static int f_GetCount(const OpenServFundDT& award, int vipLevel);
  bool m_HasBuyOpenServFund() const { return state_.isBuy == 1; }
  int m_buyFundCount() const { return state_.count; }  // players
  bool f_IsTaken(const OpenServFundDT& award) const { return taken_.contains(award.iId); }
  bool f_IsReached(const OpenServFundDT& award) const;

  void f_Load(SocketCallbackDT callbacks);  // for both kinds
  void f_BuyServFund(SocketCallbackDT callbacks);
  void f_Get(const OpenServFundDT& award, SocketCallbackDT callbacks);

 private:
  void onTaken(const RecordList<SC_OpenServFund>& awards);
  void onState(const SC_QBuyOpenServFund& state);
  void tell() const;
  int waiting(EM_OpenServFundType type) const;

  LoadGate awardsLoaded_;
  SC_QBuyOpenServFund state_;
  std::set<int> taken_;
};

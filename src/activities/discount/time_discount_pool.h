// The sale of a month: six offers a day, a rebate for those who buy a lot, and awards for what the
// whole server has bought.
#pragma once

#include <map>

#include "net/conn/base_socket.h"
#include "net/messages/shop.h"
#include "playerdata/award.h"
#include "tables/activities/discount_all_serv.h"
#include "tables/activities/discount_prop.h"
#include "tables/activities/discount_recharge.h"

// Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class TimeDiscountPool : public Tracked {
 public:
  static constexpr int kWholeWay = 100;  // progress that opens the rebate

  struct Offer {
    const DiscountPropDT* m_DiscountPropDT = nullptr;
    int m_BuyTimes = 0;
  };

  void RegSocketMessage();

  // Whether there is anything for a player of this level at that time.
  static bool f_IsFor(const DiscountPropDT& row, int level, int64_t serverTime);
  bool f_CheckOpenTimeLimitActTime() const;

  // --- What is known ---
  std::vector<Offer> f_GetOffers() const;  // those that the tables know
  int m_proc() const { return offers_.iProc; }
  const DiscountRechargeDT* m_DiscountRechargeDT() const;  // null = there is no rebate
  int64_t f_GetRechargeEnd() const;
  bool m_GetState() const { return recharge_.state == 0; }  // the rebate can be taken
  int m_BuyCount() const { return buyCount_; }              // on the whole server
  int f_GetTakenTimes(const DiscountAllServDT& award) const;

  // --- Requests ---
  void f_RequestInfo(SocketCallbackDT callbacks);
  void f_Buy(int id, SocketCallbackDT callbacks);
  void f_ChargeInfo(SocketCallbackDT callbacks);
  void f_ChargeGet(SocketCallbackDT callbacks);
  void f_OpenServInfo(SocketCallbackDT callbacks);
  void f_OpenServGet(int id, SocketCallbackDT callbacks);

 private:
  void OnInfoCallback(const SC_DiscountPropInfo& offers);
  void OnRechargeInfo(const SC_DiscountRechargeInfo& recharge);
  void OnBuyCallback(const SC_DiscountProp& bought);
  void OnOpenServ(const RecordList<SC_DiscountAllServInfo>& awards);
  void OnOpenServGet(const SC_DiscountAllServ& award);

  SC_DiscountPropInfo offers_;
  SC_DiscountRechargeInfo recharge_{.state = 1};
  int buyCount_ = 0;
  std::map<int, int> taken_;  // awards, and how often
};

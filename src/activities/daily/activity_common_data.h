// What the server tells of six activities: the banquet, the lucky symbol, the wealth man, the login
// gifts, those of a new server, and the month cards.
#pragma once

#include <map>

#include "net/messages/activity.h"
#include "playerdata/award.h"
#include "playerdata/lists/load_gate.h"
#include "tables/activities/act_login_gift.h"
#include "tables/activities/act_lucky_symbol.h"
#include "tables/activities/wealth_man.h"

// Each is asked for once a day. Until the server has told, there is nothing to take. Pages hear of
// all news by UIMessageDef::UI_UPDATE_USERINFOR.
class ActivityCommonData : public Tracked {
 public:
  void f_Init();
  void RegSocketMessage();
  void f_QueryAll();       // for the red dots
  void f_CheckRedPoint();  // some of them begin to wait by the time alone

  // --- The banquet, from 12 to 14 and from 18 to 20 o'clock ---
  enum class Meal { None, Noon, Night };
  static Meal f_GetMeal(int64_t serverTime);
  static int64_t f_GetNextMeal(int64_t serverTime);  // when it begins
  static constexpr int kEnergy = 50;                 // that a meal brings
  bool isEatNoon = true, isEatNight = true;          // today
  bool f_CanEat() const;
  void f_GetPowerInfo(SocketCallbackDT callbacks);
  void f_Eat(SocketCallbackDT callbacks);

  // --- The lucky symbol, whose tenth, twentieth... purchase of a day opens a box ---
  static constexpr int kSymbolBoxes = 4, kSymbolsABox = 10;
  int ActLuckySymbolBuyTimes() const { return symbols_.Count; }
  bool f_IsSymbolBoxTaken(int box) const { return f_IsTaken(symbols_.Status, box); }
  static bool f_IsTaken(int flags, int box);  // a decimal digit for each, the first one leftmost
  static AwardList f_GetAwards(const ActLuckySymbolDT& box);
  const ActLuckySymbolDT* f_GetNextSymbol() const;  // null = there are none
  void f_QueryLuckySymbolInfo(SocketCallbackDT callbacks);
  void f_LuckySymbolInfo(SocketCallbackDT callbacks);  // buys one
  void f_LuckySymbolGet(int box, SocketCallbackDT callbacks);

  // --- The wealth man, who comes three times a day and fills a bowl with six visits ---
  static constexpr int kVisits = 3, kVisitsABowl = 6;
  static constexpr int kVisitPause = 900;  // seconds, between those of a day
  int WealthDayTimes() const { return wealth_.todayTimeCount; }
  int WealthTotalTimes() const { return f_GetVisits(wealth_); }  // for the bowl
  bool WealthBoxCanGet() const { return f_IsBowlFull(wealth_); }
  int WealthTotalFortune() const;
  int64_t f_GetNextVisit() const {
    return WealthDayTimes() == 0 ? 0 : int64_t{wealth_.latestTime} + kVisitPause;
  }
  static int f_GetVisits(const SC_WealthManInfo& info);
  static bool f_IsBowlFull(const SC_WealthManInfo& info);
  static int f_GetFortune(const WealthManDT& row, int visits);
  const WealthManDT* f_GetWealthMan() const;  // for the player's level, or null
  void f_QueryWealthManInfo(SocketCallbackDT callbacks);
  void f_WealthManGet(SocketCallbackDT callbacks);
  void f_WealthManFortune(SocketCallbackDT callbacks);

  // --- Login gifts: those for everybody, and those of a new server ---
  enum GiftKind { kForAll = 1, kNewServer = 2 };
  static constexpr int kNewServerDays = 8;
  using Gifts = std::vector<const ActLoginGiftDT*>;
  static Gifts f_GetGifts(GiftKind kind, int64_t serverTime);  // that can be had then, in turn
  static Gifts f_GetGifts(GiftKind kind);                      // now
  static AwardList f_GetAwards(const ActLoginGiftDT& gift);
  int LoginGiftDay(GiftKind kind) const { return giftOf(kind).totalDay; }  // taken so far
  bool LoginGiftIsGet(GiftKind kind) const { return giftOf(kind).isGetActLoginGift == 1; }
  int LoginGiftOpenSevDayNewServ() const { return newGift_.openServDay; }  // 0 = not known yet
  void f_QueryLoginGift(GiftKind kind, SocketCallbackDT callbacks);
  void f_GetLoginGift(GiftKind kind, SocketCallbackDT callbacks);

  // --- The month cards ---
  enum MonthCard { Card25 = 1, Card50 = 2 };  // also their tiers of recharging
  int f_GetRemainDay(MonthCard card) const;
  bool m_MonthCardIsBuy(MonthCard card) const { return f_GetRemainDay(card) > 0; }
  bool m_MonthCardIsCanGet(MonthCard card) const;
  void f_QueryMonthCard(SocketCallbackDT callbacks);
  void f_GetMonthCardSycee(MonthCard card, SocketCallbackDT callbacks);

 private:
  SC_ActLoginGift giftOf(GiftKind kind) const;
  bool isWealthWaiting() const;
  bool isGiftWaiting(GiftKind kind) const;
  void onPower(const SC_GetPower& news);
  template <class Record, Record ActivityCommonData::* Place>
  void keep(const Record& news);
  void tell();
  void load(SocketCommand question, SocketCallbackDT callbacks);

  std::map<SocketCommand, LoadGate> loaded_;  // by what is asked
  SC_LuckySymbol symbols_{.Count = 1};        // the first one is free
  SC_WealthManInfo wealth_{.todayTimeCount = kVisits};
  SC_ActLoginGift gift_{.isGetActLoginGift = 1};
  SC_ActLoginGiftNewServ newGift_{.isGetActLoginGift = 1};
  SC_QueryMonthCard cards_;
};

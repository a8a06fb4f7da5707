// What festivals give for recharging, spending, signing in and tasks. Each award can be taken once,
// while its own days last.
#pragma once

#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"

struct FestivalAwardDT : BasePoolDT<int64_t> {
  // --- What it is; the id is that of its row ---
  std::string szTitle;
  AwardList awards;
  int iCondition = 0;
  int iFirstDay = 0, iEndDay = 0;
  EM_ReddotMsgType dot{};  // of its tab
  std::string szUIName;    // the page where it is earned; empty = none
  int iUIParam = 0;        // and its tab

  // --- How the player stands ---
  int mProgress = 0;
  int64_t takenOf = 0;   // when the festival began that has given it
  bool isLater = false;  // others come first

  TimeWindow window() const { return TimeWindow::ofDays(iFirstDay, iEndDay); }
  // Festivals come anew each month, and their awards with them.
  void f_SetTaken(bool isTaken) { takenOf = isTaken ? window().begin : 0; }
  bool isTaken() const { return takenOf != 0 && takenOf == window().begin; }
  bool isReady() const {
    return !isTaken() && !isLater && mProgress >= iCondition && window().isOpen();
  }
};

class FestivalAwardPool : public BasePool<FestivalAwardDT> {
 public:
  // Works out anew how far the player is, and what waits behind the red dots.
  void f_CheckRedPoint();

  // --- Requests ---
  void f_QueryInfo(SocketCallbackDT callbacks);  // what was taken; asks once a day
  virtual void f_GetAward(int awardId, SocketCallbackDT callbacks);

 protected:
  FestivalAwardPool(SocketCommand info, SocketCommand get);

  // What counts for all awards of the same days is looked up once for them, then for each.
  virtual int f_GetSum(const TimeWindow& /*days*/) const { return 0; }
  virtual int f_GetProgress(const FestivalAwardDT& /*award*/, int sum) const { return sum; }
  virtual bool f_Waits(const FestivalAwardDT& award) const { return award.isReady(); }
  void f_SetTaken(int awardId, bool isTaken = true);

 private:
  const SocketCommand info_, get_;
  LoadGate loaded_{LoadGate::Again::NextDay};
};

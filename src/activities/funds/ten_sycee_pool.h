// Ingots for coming back: awards that open one after the other from the player's first day on.
#pragma once

#include "playerdata/lists/load_gate.h"
#include "tables/activities/sycee_award.h"

struct SC_SyceeAwardInfo_New;

// Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class TenSyceePool : public Tracked {
 public:
  static constexpr int kMost = 16;  // awards that the server can tell of

  void RegSocketMessage();

  static std::vector<const SyceeAwardDT*> f_GetAwards();
  static bool f_IsTaken(int flags, int id) {
    return id >= 1 && id <= kMost && (flags >> (id - 1) & 1) != 0;
  }
  bool f_IsTaken(const SyceeAwardDT& award) const { return f_IsTaken(flags_, award.iId); }
  int f_GetDay() const;      // of the player, from 1
  bool f_CheckOpen() const;  // until all have been taken

  void f_RequestSyceeInfo(SocketCallbackDT callbacks);  // once a day
  void f_GetSyceeAward(int id, SocketCallbackDT callbacks);

 private:
  void OnSyceeAwardInfoCallback_New(const SC_SyceeAwardInfo_New& info);
  void CheckRedPoint() const;

  LoadGate loaded_{LoadGate::Again::NextDay};
  int flags_ = 0;
  bool isKnown_ = false;
};

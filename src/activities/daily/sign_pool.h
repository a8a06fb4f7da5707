// The player's two sequences of signs: one day after the other, for coming and for recharging.
#pragma once

#include <array>

#include "net/messages/activity.h"
#include "playerdata/award.h"
#include "playerdata/lists/load_gate.h"
#include "tables/activities/signed.h"

enum class SignType : int32_t { DaySign, GrandSign };

// Until the server has told, today's signs count as made. Pages hear of news by
// UIMessageDef::UI_UPDATE_USERINFOR.
class SignPool : public Tracked {
 public:
  static constexpr int kRecharge = 6;  // yuan on a day that make its grand sign possible
  using Days = std::vector<const SignedDT*>;

  void RegSocketMessage();

  int f_GetSignedCount(SignType type) const { return of(type).signedCount; }
  bool CheckIsSignToday(SignType type) const { return of(type).isSignToday; }
  Days f_GetSignData() const { return f_GetSignData(signSubType_); }  // of the present sequence
  static Days f_GetSignData(int kind);
  int GrandSignResetTimeStamp() const { return resetDay_; }  // yyyymmdd; 0 = not known yet
  static AwardList f_GetAwards(const SignedDT& day);         // of a grand sign
  static bool f_IsDoubled(const SignedDT& day, int vipLevel) {
    return day.iVipRange > 0 && vipLevel >= day.iVipRange;
  }

  void f_RequestIsSignToday(SocketCallbackDT callbacks);  // once a day
  void f_Sign(SignType type, SocketCallbackDT callbacks);

 private:
  struct Signs {
    int signedCount = 0;
    bool isSignToday = true;
  };
  const Signs& of(SignType type) const { return signs_.at(static_cast<std::size_t>(type)); }
  void OnUserIsSignedCallback(const SC_IsUserSigned& state);
  void OnUserSignedCallback(const SC_UserSigned& sign);
  void CheckRedPoint() const;

  LoadGate loaded_{LoadGate::Again::NextDay};
  int signSubType_ = 1, resetDay_ = 0;
  std::array<Signs, 2> signs_;
};

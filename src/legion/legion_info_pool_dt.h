// A legion, as far as this client has heard of it: one record for lists, rankings and the player's
// own legion.
#pragma once

#include <string>
#include <string_view>

#include "framework/pool/base_pool.h"

struct CMsg_RTC_LegionInfo;

struct LegionInfoPoolDT : BasePoolDT<int64_t> {
  int64_t MasterUserId = 0;  // who leads it
  int FoundTime = 0;
  int Icon = 0, Frame = 0;
  int Lv = 0, Exp = 0;
  int MemberNum = 0;
  std::string LegionName;
  std::string Manifesto;  // for everybody
  std::string Notice;     // for its members

  // The text is "name#manifesto#notice"; what is missing at its end is empty.
  void f_UpdateInfo(const CMsg_RTC_LegionInfo& message, std::string_view text);
  bool f_IsFull() const;                // has as many members as its level allows
  bool f_Takes(int playerLevel) const;  // somebody more, and of this level
};

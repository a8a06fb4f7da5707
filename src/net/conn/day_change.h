// Tells the game when the server's day changes, and when an hour has come on which something hangs.
// When the server's clock is set back, all counts and moments are others as well, as with a new
// day.
#pragma once

#include "framework/engine.h"

class Day2Day : public Tracked {
 public:
  Day2Day(Callback<> nextDay, Callback<> hour)
      : onNextDay_(std::move(nextDay)), onHour_(std::move(hour)) {}

  // From then on, once the server time is known. The day is that of BaseSocket::f_GetServerTime,
  // which all code goes by; the server's own has changed some seconds before.
  void f_Start();
  static DateTime mNextDayTime();

 private:
  void check();

  const Callback<> onNextDay_, onHour_;
  int day_ = kNone;
  int64_t checkedAt_ = 0;
  int checkId_ = kNone;
};

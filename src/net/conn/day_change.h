// Tells the game when the server's day changes.
#pragma once

#include "framework/engine.h"

class Day2Day : public Tracked {
 public:
  // Once the server time is known, MessageDef::TheNextDay follows a little after every midnight.
  void f_Start();
  DateTime mNextDayTime() const { return nextDayTime_; }

 private:
  void waitForServerTime();
  void waitForNextDay();
  void onNextDay();

  DateTime nextDayTime_;
  int checkId_ = kNone;
  int dayId_ = kNone;
};

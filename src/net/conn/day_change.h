// Tells the game when the server's day changes.
#pragma once

#include "framework/engine.h"

class Day2Day : public Tracked {
 public:
  // Once the server time is known, MessageDef::TheNextDay follows a little after every midnight.
  void f_Start();
  DateTime mNextDayTime() const;

 private:
  void waitForServerTime();
  void waitForNextDay();
  void onNextDay();

  int64_t nextDay_ = 0;  // server time
  int checkId_ = kNone;
  int dayId_ = kNone;
};

// Tells the game when the server's day changes.
#pragma once

#include "framework/engine.h"

class Day2Day : public Tracked {
 public:
  // Once the server time is known, MessageDef::TheNextDay follows a little after every midnight,
  // also when the clock jumps beyond it.
  void f_Start();
  DateTime mNextDayTime() const;

 private:
  void check();

  int64_t nextDay_ = 0;  // server time; 0 = not known yet
  int checkId_ = kNone;
};

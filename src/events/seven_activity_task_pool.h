// The festival of a new server's first days.
#pragma once

#include "framework/engine.h"
#include "net/messages/common.h"

class SevenActivityTaskPool : public Tracked {
 public:
  void RegSocketMessage();

  // Asks when the server was opened. UIMessageDef::UI_UpdateSevenBtn tells that it is known.
  void f_GetOpenTime();
  bool f_IsOpen() const;
  int OpenSeverTime() const { return openTime_; }  // seconds since 1970; 0 = not known yet

 private:
  void SaveOpenSeverTime(const struct OpenSeverTime& time);

  int openTime_ = 0;  // in seconds since 1970; 0 = not known yet
};

// Notices of the game server that come up at their time, such as that of a maintenance.
#pragma once

#include <vector>

#include "framework/engine.h"
#include "net/messages/common.h"

// Raises them one after the other, in the main scene only, as UIMessageDef::UI_OpenGameNotice with
// a shared CMsc_SC_GameNotice. Those that nobody hears stay.
class GameNoticePool : public Tracked {
 public:
  void RegSocketMessage();
  void f_StarTime();  // the last one has been read: looks for the next
  const std::vector<CMsc_SC_GameNotice>& f_GetAll() const { return notices_; }

 private:
  void onNotice(const CMsc_SC_GameNotice& notice);
  void stopTime();
  void raise();

  std::vector<CMsc_SC_GameNotice> notices_;
  int timer_ = kNone;
};

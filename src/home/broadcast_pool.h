// What runs across the top of the home page: heroes that players have won, and notices of the
// makers of the game.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/engine.h"
#include "net/messages/common.h"

// Tells of each one with UIMessageDef::UI_ServerBroadcast.
class BroadcastPool : public Tracked {
 public:
  void RegSocketMessage();

  // The lines that nobody has seen yet. What players do of whom nothing is known is left out.
  std::vector<std::string> f_Take();

 private:
  void OnRCOrangeCardCallback(const RC_OrangeCard& card);

  std::vector<RC_OrangeCard> waiting_;
};

// A notice runs again and again until its time is over. UIMessageDef::UI_ServerNoticeBroadcast
// tells when one may be due.
class BroadcastNoticePool : public Tracked {
 public:
  void RegSocketMessage();

  // The first one that is due; it counts as shown. None when none is.
  std::optional<std::string> f_Take();

 private:
  struct Notice {
    RC_ServerNotice text;
    int64_t lastShowTime = 0;  // server time
    int timer = kNone;

    bool isDue() const;
  };
  using Notices = std::vector<Notice>;

  Notices::iterator find(int id);
  void OnServerNoticeCardCallback(const RC_ServerNotice& notice);
  void ShowNotice(const Arg& id);

  Notices notices_;
};

// Who plays, on which server, and what time it is there.
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "framework/engine.h"

// What the shop that the game came from knows about the player.
struct ChannelAccount {
  std::string userId, flag, token;
};

struct Session {
  // --- The account ---
  std::string m_LoginName, m_LoginPwd;
  std::optional<ChannelAccount> channel;  // set = it logs in instead of name and password
  // Takes name and password from the settings, and puts them there.
  void f_ReadAccountInfor();
  void f_SaveAccountInfor() const;

  // --- The server, and the player there ---
  int m_iServerId = 0;
  std::string m_strServerName;
  int64_t m_iUserId = 0;
  std::string m_szRoleName;
  bool m_isHaveRole = true;  // false = the player makes one, or has just made it
  bool isKickedOut = false;  // the server does not want this client back
  int m_iLogins = 0;         // how often it has been let in; each time it is told everything anew

  // --- Server time, in seconds since 1970 ---
  void m_iNewServerTime(int time);
  int m_iNewServerTime() const { return serverTime_; }  // as last heard; kNone = not yet
  // Now, a little late on purpose. In 64 bits, so that times which others send can be taken off it.
  int64_t f_GetServerTime() const;
  // What has just been said of the time holds until then: MessageDef::TheHourHasCome follows, and
  // what is seen is drawn anew. TimeWindow::isOpen says it by itself.
  void f_HoldsUntil(int64_t time) { hours_.insert(time); }
  // Whether this time has come; if not, it is one of those.
  bool f_IsPast(int64_t time);
  bool f_TakeHour();  // one of them has come

 private:
  int serverTime_ = kNone;
  double heardAt_ = 0;
  std::set<int64_t> hours_;
};

// That of the running application.
Session& session();

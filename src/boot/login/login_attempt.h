// The account that this device remembers, and tries to log in: everything waits until the server
// answers, or has been silent for too long.
#pragma once

#include <string>

#include "framework/engine.h"

// Of the game's own, which players use who did not come from a store.
struct SavedAccount {
  std::string name, password;
};
SavedAccount savedAccount();  // empty when nobody has logged in here
void saveAccount(const SavedAccount& account);
// That of the present login. One without a role may be a typing error: it takes the place of no
// other.
void saveLogin(bool hasRole);

// What the player is told of an eMsgOperateResult other than success.
std::string loginFailure(int result);

// A page keeps one and starts it again for each try.
class LoginAttempt : public Tracked {
 public:
  // The answer is an eMsgOperateResult. It also comes when it is late.
  void start(const SavedAccount& account, ccCallback answered, ccCallback timedOut);

 private:
  void onAnswer(const Arg& result);
  void onTimeOut();
  void endWait();

  ccCallback answered_, timedOut_;
  int timeOutId_ = kNone;
};

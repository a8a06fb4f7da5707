// A small server that plays the game, the chat and the HTTP server for whoever has none: for ./run
// and for tests, in the client's own process and on threads of its own.
//
//   server::LocalServer server;                 // free ports on this machine
//   gloData().glo_iSvrPort = server.gamePort();
//
// It is no game server: it fights no battles and balances nothing. What it answers lies in
// features/; realm.h tells how to add to it.
#pragma once

#include <cstdint>
#include <mutex>

#include "server/desk.h"

namespace server {

struct Options {
  int gamePort = 0, chatPort = 0;  // 0 = a free one
  int clientVersion = 200015;
};

class LocalServer {
 public:
  explicit LocalServer(Options options = {});
  ~LocalServer();

  int gamePort() const { return lines_.port(Connection::Game); }
  int chatPort() const { return lines_.port(Connection::Chat); }

  // Forgets all players and faults. Those who come now start poor, or rich.
  void reset(bool isRich = false);
  void dropLines();
  Clock& clock() { return clock_; }
  // Something is on its way between a client and the server.
  bool busy();

  // Reads or changes what the server knows while nothing else does.
  template <class Work>
  auto with(Work work) {
    const std::lock_guard lock(mutex_);
    return work(realm_, faults_);
  }

 private:
  std::mutex mutex_;  // guards all but the clock
  Clock clock_;
  Faults faults_;
  Lines lines_;
  Realm realm_;
  Desk desk_;
};

}  // namespace server

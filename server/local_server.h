// A small server that plays the game, the chat and the HTTP server for whoever has none: for ./run
// and for tests, in the client's own process and on threads of its own.
//
//   server::LocalServer server;  // on free ports of this machine
//   gloData().glo_iSvrPort = server.gamePort();
//   gloData().glo_strHttpServer = gloData().glo_strCDNServer = server.httpServer();
//
// It is there so that the game can be played and tested, and no game server beyond that.
//
//   features/   the answers to requests, a file for each feature; realm.h tells how to add one
//   fight/      who fights whom, and the record that the client replays
//   site/       what HTTP offers; web.h tells how to add to it
//   commands.h  what flows can tell it, as "server silent on"
//   faults.h    how it misbehaves when it is asked to
#pragma once

#include <filesystem>
#include <mutex>
#include <string>

#include "framework/game/glo_data.h"
#include "server/desk.h"
#include "server/game_data.h"
#include "server/web.h"
#include "tables/base/tables_in_use.h"

namespace engine {
class App;
}

namespace server {

struct Options {
  int gamePort = 0, chatPort = 0, httpPort = 0;  // 0 = a free one
  int clientVersion = GloData().glo_iVer;
  std::filesystem::path players{};             // the file that keeps them; empty = none does
  std::filesystem::path site = "server/site";  // see web.h
  std::filesystem::path tables{};              // empty = the table file that the build packs
  uint32_t seed = 1;                           // of what chance decides
};

// What tests and flows may look at and change.
struct Inside {
  Realm& realm;
  Faults& faults;
  Web& web;
};

class LocalServer {
 public:
  explicit LocalServer(Options options = {});
  ~LocalServer();

  int gamePort() const { return lines_.port(Connection::Game); }
  int chatPort() const { return lines_.port(Connection::Chat); }
  std::string httpServer() const { return "127.0.0.1:" + std::to_string(web_.port()); }

  // Makes a client use this server. It needs no network for that.
  void connect(engine::App& app);

  // Forgets all players and faults. Those who come now start poor, or rich.
  void reset(bool isRich = false);
  void dropLines();
  // What has happened to the saved players; empty when all is well.
  const std::string& trouble() const { return realm_.trouble(); }
  Clock& clock() { return clock_; }
  // Something is on its way between a client and the server.
  bool busy();

  // Calls work(Inside) while the server does nothing else.
  template <class Work>
  auto with(Work work) {
    const std::lock_guard lock(mutex_);
    lines_.wake();  // to send what this leads to
    const TablesInUse ours(gameData());
    return work(Inside{realm_, faults_, web_});
  }

 private:
  std::mutex mutex_;  // guards all but the clock
  Clock clock_;
  Faults faults_;
  Lines lines_;
  Realm realm_;
  Desk desk_;
  Web web_;
};

}  // namespace server

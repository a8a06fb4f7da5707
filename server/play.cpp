#include "server/play.h"

#include <cstdlib>
#include <optional>

#include "engine/app/flow.h"
#include "engine/core/log.h"
#include "engine/service/files.h"
#include "engine/service/temp_folder.h"
#include "framework/util/message_box.h"
#include "home/guidance/guidance_commands.h"
#include "server/commands.h"
#include "server/local_server.h"
#include "server/midnight.h"
#include "server/wander.h"
#include "services/sdk/store_commands.h"
#include "tables/base/sc_pool.h"
#include "tables/base/tables_in_use.h"

namespace server {

namespace {

// What the game asserts stands in the log as long as a flow is played: it stops nobody, and would
// go unnoticed.
struct AssertionsInLog {
  AssertionsInLog() {
    MessageBox::f_RegLogCall([](int type, const std::string& text) {
      if (type != 0) engine::logWarning(text);
    });
  }
  ~AssertionsInLog() { MessageBox::f_RegLogCall({}); }
};

// As far as one run of the program goes; a restart moves the line on.
bool playOnce(const std::filesystem::path& file, Play& play, LocalServer& server, int& line) {
  SC_Pool tables;  // read anew, as by a new process
  const TablesInUse ours(tables);
  engine::App app(play.app);
  server.connect(app);
  engine::Flow flow(app, play.shots);
  flow.watched = play.watched;
  flow.onFrame = play.onFrame;
  addServerCommands(flow, server);
  addWanderCommand(flow, server);
  addMidnightCommand(flow, server);
  addStoreCommands(flow);
  addGuidanceCommands(flow);
  play.start(app);
  const bool held = flow.play(file, line);
  line = flow.restartsAt();
  play.app.startUtcSeconds = app.clock().utcSeconds();
  return held;
}

}  // namespace

bool playFlow(const std::filesystem::path& file, Play play) {
  setenv("TZ", "CST-8", 1);
  std::optional<engine::TempFolder> folder;
  if (play.app.dataFolder.empty()) play.app.dataFolder = folder.emplace().path();
  const engine::files::FolderLock lock(play.app.dataFolder);
  play.app.simulatedClock = true;
  play.app.seed = 1;
  const AssertionsInLog assertions;
  LocalServer server({.players = play.players});
  int line = 0;
  bool held = playOnce(file, play, server, line);
  while (held && line > 0) held = playOnce(file, play, server, line);
  return held;
}

}  // namespace server

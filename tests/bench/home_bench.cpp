// What the home page costs while the player only looks at it.
#include "bench.h"
#include "boot/game_types.h"
#include "engine/app/app.h"
#include "engine/app/flow.h"
#include "server/commands.h"
#include "server/local_server.h"

using namespace engine;

namespace {

// Of a player with a full line-up.
void idleHome(benchmark::State& state, bool painted) {
  constexpr double kFrame = 1.0 / 30;
  std::string folder = std::filesystem::temp_directory_path() / "home-XXXXXX";
  if (!mkdtemp(folder.data())) return state.SkipWithError("no folder");
  server::LocalServer server;
  App app({.window = painted,
           .draws = painted,
           .simulatedClock = true,
           .seed = 1,
           .dataFolder = folder,
           .assetFolders = {"assets"}});
  server.reset(true);
  server.connect(app);
  registerGameTypes(app.types());
  app.world().loadScene("LoginScene");
  Flow flow(app, {});
  server::addServerCommands(flow, server);
  if (flow.play("tests/flows/login.flow"))
    for ([[maybe_unused]] const auto turn : state) app.turn(kFrame);
  else
    state.SkipWithError("the client did not get to the home page");
  std::filesystem::remove_all(folder);
}
BENCHMARK_CAPTURE(idleHome, idle, false)
    ->Name("A frame of the idle home page, without its pixels")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(idleHome, painted, true)
    ->Name("A frame of the idle home page, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

}  // namespace

// What the home page costs while the player only looks at it, and how long pages take to open.
#include "bench.h"
#include "boot/game_types.h"
#include "engine/app/app.h"
#include "engine/app/flow.h"
#include "server/commands.h"
#include "server/local_server.h"

using namespace engine;

namespace {

constexpr double kFrame = 1.0 / 30;

std::string newFolder() {
  std::string folder = std::filesystem::temp_directory_path() / "home-XXXXXX";
  return mkdtemp(folder.data()) ? folder : "";
}

// A player with a full line-up, about to log in.
struct Game {
  explicit Game(bool painted)
      : app({.window = painted,
             .draws = painted,
             .simulatedClock = true,
             .seed = 1,
             .dataFolder = folder,
             .assetFolders = {"assets"}}) {
    server.reset(true);
    server.connect(app);
    registerGameTypes(app.types());
    app.world().loadScene("LoginScene");
    server::addServerCommands(flow, server);
  }
  ~Game() { std::filesystem::remove_all(folder); }

  std::string folder = newFolder();
  server::LocalServer server;
  App app;
  Flow flow{app, {}};
};

void idleHome(benchmark::State& state, bool painted) {
  Game game(painted);
  if (!game.flow.play("tests/flows/login.flow"))
    return state.SkipWithError("the client did not get to the home page");
  for ([[maybe_unused]] const auto turn : state) game.app.turn(kFrame);
}
BENCHMARK_CAPTURE(idleHome, idle, false)
    ->Name("A frame of the idle home page, without its pixels")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(idleHome, painted, true)
    ->Name("A frame of the idle home page, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

// From the login on, through everything behind the buttons of the home page. Nothing has been drawn
// before, and no frame should be long enough to be felt.
void openPages(benchmark::State& state) {
  Game game(true);
  for ([[maybe_unused]] const auto turn : state)
    if (!game.flow.play("tests/flows/home/home-buttons.flow"))
      return state.SkipWithError("the client did not get through the pages");
  state.counters["ms"] = std::chrono::duration<double, std::milli>(game.app.longestTurn()).count();
}
BENCHMARK(openPages)
    ->Name("The longest frame while pages open, painted without a graphics card")
    ->Iterations(1);

}  // namespace

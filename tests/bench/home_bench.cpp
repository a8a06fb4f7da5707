// What the home page costs while the player only looks at it.
#include "assembly/game_types.h"
#include "bench.h"
#include "engine/app/app.h"
#include "engine/app/flow.h"
#include "engine/service/temp_folder.h"
#include "server/commands.h"
#include "server/local_server.h"

using namespace engine;

namespace {

// A player with a full line-up on the home page.
struct Home {
  // Plays the login flow against a server in the same process. The server is connected and its
  // commands are added to the flow before it is played, so that the script can call them.
  explicit Home(bool painted)
      : app({.window = painted,
             .draws = painted,
             .simulatedClock = true,
             .seed = 1,
             .dataFolder = folder.path(),
             .assetFolders = {"assets"}}) {
    server.reset(true);
    server.connect(app);
    registerGameTypes(app.types());
    app.world().loadScene("LoginScene");
    server::addServerCommands(flow, server);
    isThere = flow.play("tests/flows/login.flow");
  }

  // Declared before the app, which takes its path while it is built, and so removed only after the
  // app is gone.
  TempFolder folder;
  server::LocalServer server;
  App app;
  Flow flow{app, {}};
  bool isThere = false;
};

void frame(benchmark::State& state, bool painted) {
  Home home(painted);
  if (!home.isThere) return state.SkipWithError("the client did not get to the home page");
  for ([[maybe_unused]] const auto turn : state) home.app.turn(kFrame);
}
BENCHMARK_CAPTURE(frame, idle, false)
    ->Name("A frame of the idle home page, without its pixels")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(frame, painted, true)
    ->Name("A frame of the idle home page, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

// Once all pictures are there.
void idleHome(benchmark::State& state) {
  constexpr double kTold = 10;  // seconds of the game
  Home home(true);
  if (!home.isThere) return state.SkipWithError("the client did not get to the home page");
  // The wait goes by the wall clock, since turns push the simulated one ahead as fast as the
  // machine allows.
  const auto start = std::chrono::steady_clock::now();
  while (std::chrono::steady_clock::now() - start < std::chrono::seconds(3)) home.app.turn(kFrame);
  double least = std::numeric_limits<double>::max();
  for ([[maybe_unused]] const auto turn : state) {
    const double before = processorSeconds();
    home.app.turns(kTold);
    // The lowest round counts, as other work on the machine tends to add time.
    least = std::min(least, processorSeconds() - before);
  }
  // Processor seconds for each second of the game: 0.5 s for 10 s gives 5. With a counter set,
  // LineReporter prints this instead of the time of a round.
  state.counters["% of a core"] = least / kTold * 100;
}
BENCHMARK(idleHome)->Name("The idle home page, painted without a graphics card")->Iterations(5);

}  // namespace

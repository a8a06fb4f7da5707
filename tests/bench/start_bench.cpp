// How long players wait until they can log in, and how much memory that takes.
#include <sys/resource.h>

#include <cstdio>
#include <filesystem>

#include "assembly/game_types.h"
#include "bench.h"
#include "engine/app/app.h"
#include "engine/service/temp_folder.h"
#include "framework/ui/ui_manage.h"
#include "server/local_server.h"

using namespace engine;
using std::chrono::steady_clock;

namespace {

// Measures a real client from before its process exists until the login page is open, along with
// its peak memory. start notes the time and launches this program again through measuredBy. There
// startClient runs the game until QuitAtLogin ends it, then prints a clock reading and the memory
// used.
constexpr double kLogoSeconds = 1;

struct QuitAtLogin : Component {
  void onFrame() override {
    if (ccUIManage::GetInstance().f_CheckUIIsOpen("LoginPage")) App::get().quit();
  }
};

struct Start {
  double seconds = 0;  // from before the process was there
  double megabytes = 0;
};

Start start(const std::filesystem::path& folder) {
  const auto before = steady_clock::now();
  long long at = 0;
  long kilobytes = 0;
  // Anything but two numbers leaves the result at zero, which startToLogin reports as a failure.
  if (std::sscanf(measuredBy(kStartClient, folder).c_str(), "%lld %ld", &at, &kilobytes) != 2)
    return {};
  // The client sends its steady clock as a plain count; on Linux both processes share that clock,
  // so the two readings can be subtracted.
  const steady_clock::duration passed = steady_clock::duration(at) - before.time_since_epoch();
  return {std::chrono::duration<double>(passed).count(), static_cast<double>(kilobytes) / 1024};
}

// The first start fetches tables and assets; the second has nothing to fetch.
void startToLogin(benchmark::State& state) {
  const TempFolder folder;
  start(folder.path());
  Start best;
  for ([[maybe_unused]] const auto turn : state) best = start(folder.path());
  if (best.seconds == 0) return state.SkipWithError("the client did not get to the login page");
  state.counters["s"] = best.seconds - kLogoSeconds;
  state.counters["MB at most"] = best.megabytes;
}
BENCHMARK(startToLogin)->Name("From the start to the login page, without the logo")->Iterations(1);

}  // namespace

int startClient(const std::filesystem::path& folder) {
  server::LocalServer server;
  App app({.dataFolder = folder, .assetFolders = {"assets"}});
  server.connect(app);
  registerGameTypes(app.types());
  // Added before the scene is loaded, so it watches from the first frame.
  app.world().addPersistent("QuitAtLogin")->add<QuitAtLogin>();
  app.world().loadScene("LoginScene");
  app.run();
  rusage used{};
  // On Linux the peak comes in kilobytes, hence the division by 1024 in start.
  getrusage(RUSAGE_SELF, &used);
  std::printf("%lld %ld\n", static_cast<long long>(steady_clock::now().time_since_epoch().count()),
              used.ru_maxrss);
  return 0;
}

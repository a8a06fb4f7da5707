// How long pages keep the game busy while they open for the first time: all that the flows open, as
// their players do.
#include <atomic>
#include <map>
#include <mutex>
#include <ranges>
#include <set>
#include <sstream>
#include <thread>

#include "assembly/game_types.h"
#include "bench.h"
#include "framework/ui/ui_manage.h"
#include "server/play.h"

using namespace engine;

namespace {

constexpr double kNobodyFeels = 33;  // ms
constexpr int kTries = 3;            // for slow pages, since others use the machine too
constexpr double kOpening = 0.5;     // seconds until all of a page is there

using Times = std::map<std::string, double>;  // of the longest frame while a page opens, in ms

class Openings {
 public:
  void count(std::chrono::nanoseconds frame) {
    const double now = App::get().clock().realTime();
    for (const std::string& page : openPages())
      if (open_.insert(page).second) last_ = page, openedAt_ = now;
    if (now - openedAt_ > kOpening) return;
    double& longest = times_[last_];
    longest = std::max(longest, std::chrono::duration<double, std::milli>(frame).count());
  }
  const Times& times() const { return times_; }

 private:
  static std::vector<std::string> openPages() {
    std::vector<std::string> open;
    const ccUIManage& pages = ccUIManage::GetInstance();
    for (const Handle<ccUIBase>& page : App::get().world().findAll<ccUIBase>())
      if (pages.f_GetUIHandler(page->m_strMonoName()) == page && page->f_IsOpen())
        open.push_back(page->m_strMonoName());
    return open;
  }

  Times times_;
  std::set<std::string> open_;  // at any time
  std::string last_;
  double openedAt_ = 0;
};

// Others go on and on, show things outside of their pages, or meet trouble on the same pages.
bool opensPages(const std::filesystem::path& file) {
  const std::string folder = file.parent_path().filename();
  return file.extension() == ".flow" && folder != "flows" && folder != "wander" &&
         folder != "gallery" && file.stem().string().find("troubles") == std::string::npos;
}

Times timesOf(const std::filesystem::path& flow) {
  Times best;
  const auto isSlow = [](const auto& page) { return page.second > kNobodyFeels; };
  for (int tries = 0; tries < kTries && (tries == 0 || std::ranges::any_of(best, isSlow));
       ++tries) {
    std::istringstream lines(measuredBy(kOpenPages, flow));
    double time = 0;
    for (std::string page; lines >> time >> page;)
      best[page] = best.contains(page) ? std::min(best[page], time) : time;
  }
  return best;
}

// Flows are played side by side, since only the time counts that the game works.
Times timesOfAll() {
  std::vector<std::filesystem::path> flows;
  for (const auto& file : std::filesystem::recursive_directory_iterator("tests/flows"))
    if (opensPages(file.path())) flows.push_back(file.path());
  Times all;
  std::mutex mutex;
  std::atomic<std::size_t> next = 0;
  const auto play = [&] {
    for (std::size_t i = 0; (i = next++) < flows.size();) {
      const Times times = timesOf(flows[i]);
      const std::lock_guard lock(mutex);
      for (const auto& [page, time] : times) all[page] = std::max(all[page], time);
    }
  };
  std::vector<std::jthread> players(std::max(1U, std::thread::hardware_concurrency() / 2));
  for (std::jthread& player : players) player = std::jthread(play);
  players.clear();
  return all;
}

void openAll(benchmark::State& state) {
  Times times;
  for ([[maybe_unused]] const auto turn : state) times = timesOfAll();
  if (times.empty()) return state.SkipWithError("no page was opened");
  state.counters["pages"] = static_cast<double>(times.size());
  state.counters["ms at most"] = std::ranges::max(times | std::views::values);
  for (const auto& [page, time] : times)
    if (time > kNobodyFeels) state.counters["ms for " + page] = time;
}
BENCHMARK(openAll)
    ->Name("The longest frame while a page opens for the first time, without a graphics card")
    ->Iterations(1);

}  // namespace

int openPages(const std::filesystem::path& flow) {
  Openings openings;
  const auto start = [](App& app) {
    registerGameTypes(app.types());
    app.world().loadScene("LoginScene");
  };
  server::playFlow(flow, {.app = {.dataFolder = {}, .assetFolders = {"assets"}},
                          .shots = {},
                          .start = start,
                          .onFrame = [&](auto frame) { openings.count(frame); }});
  for (const auto& [page, time] : openings.times())
    if (!page.empty()) std::printf("%.1f %s\n", time, page.c_str());
  return 0;
}

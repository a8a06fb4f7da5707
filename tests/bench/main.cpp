// Runs all measurements, or those that --benchmark_filter names, and prints a line for each.
#include <cstdio>
#include <cstdlib>

#include "bench.h"

namespace {

// Newer versions of the library call it by other names.
template <class Run>
std::string failureOf(const Run& run) {
  if constexpr (requires { run.error_message; })
    return run.error_occurred ? run.error_message : "";
  else
    return run.skipped ? run.skip_message : "";
}

class LineReporter : public benchmark::BenchmarkReporter {
 public:
  bool ReportContext(const Context&) override { return true; }

  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      const std::string& name = run.run_name.function_name;
      if (const std::string failure = failureOf(run); !failure.empty()) {
        std::printf("%s: %s\n", name.c_str(), failure.c_str());
      } else if (run.counters.empty()) {
        print(name, run.GetAdjustedRealTime(), benchmark::GetTimeUnitString(run.time_unit));
      }
      for (const auto& [unit, figure] : run.counters) print(name, figure.value, unit);
    }
  }

 private:
  static void print(const std::string& name, double value, const std::string& unit) {
    std::printf("%s: %.3g %s\n", name.c_str(), value, unit.c_str());
  }
};

}  // namespace

int main(int argc, char** argv) {
  if (argc == 3 && argv[1] == std::string(kStartClient)) return startClient(argv[2]);
  // Windows are painted by the processor, and nobody sees them.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  std::freopen("/dev/null", "w", stderr);  // figures only, and no lines of the log
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  LineReporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
}

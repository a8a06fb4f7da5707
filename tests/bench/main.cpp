// Runs all measurements, or those that --benchmark_filter names, and prints a line for each.
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "bench.h"
#include "engine/core/format.h"

namespace {

// Newer versions of the library call it by other names.
template <class Run>
std::string failureOf(const Run& run) {
  // The members are looked up at compile time, so either form of the library builds. An empty text
  // stands for a run without failure.
  if constexpr (requires { run.error_message; })
    return run.error_occurred ? run.error_message : "";
  else
    return run.skipped ? run.skip_message : "";
}

class LineReporter : public benchmark::BenchmarkReporter {
 public:
  // True tells the library to go on with the runs.
  bool ReportContext(const Context&) override { return true; }

  void ReportRuns(const std::vector<Run>& runs) override {
    for (const Run& run : runs) {
      // The name alone, without the suffix that a fixed number of iterations adds.
      const std::string& name = run.run_name.function_name;
      if (const std::string failure = failureOf(run); !failure.empty()) {
        std::printf("%s: %s\n", name.c_str(), failure.c_str());
      } else if (run.counters.empty()) {
        print(name, run.GetAdjustedRealTime(), benchmark::GetTimeUnitString(run.time_unit));
      }
      // Counters take the place of the time, with their names as units.
      for (const auto& [unit, figure] : run.counters) print(name, figure.value, unit);
    }
  }

 private:
  static void print(const std::string& name, double value, const std::string& unit) {
    // Three significant digits: 0.012345 becomes 0.0123.
    std::printf("%s: %.3g %s\n", name.c_str(), value, unit.c_str());
  }
};

}  // namespace

// Runs this same program again with an option and a path, and returns what it prints, or an empty
// text if it cannot be started. The process id is written out because "self" would mean the shell
// that popen starts.
std::string measuredBy(const char* what, const std::filesystem::path& path) {
  struct ClosePipe {
    // A stream from popen needs pclose, which also waits for the process to end.
    void operator()(FILE* pipe) const { pclose(pipe); }
  };
  const std::string command =
      formatted("/proc/{0}/exe {1} '{2}' 2>/dev/null", getpid(), what, path.string());
  const std::unique_ptr<FILE, ClosePipe> client(popen(command.c_str(), "r"));
  std::string all;
  for (int c = 0; client && (c = std::fgetc(client.get())) != EOF;) all += static_cast<char>(c);
  return all;
}

int main(int argc, char** argv) {
  // Windows are painted by the processor, and nobody sees them.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  std::freopen("/dev/null", "w", stderr);  // figures only, and no lines of the log
  // Processes started by measuredBy end here, before the library sees their arguments.
  if (argc == 3 && argv[1] == std::string(kStartClient)) return startClient(argv[2]);
  if (argc == 3 && argv[1] == std::string(kOpenPages)) return openPages(argv[2]);
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  LineReporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
}

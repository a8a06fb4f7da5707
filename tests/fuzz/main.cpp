// Feeds fuzz targets with inputs made from good ones, each target in a process of its own.
//   fuzz_tests [--seconds N] [TARGET...]    for a short while, all of them by default
//   fuzz_tests TARGET FILE                  once, with what an earlier run has saved
#include <sys/mman.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>
#include <span>
#include <string>

#include "fuzz.h"

namespace {

using Input = std::vector<uint8_t>;

constexpr std::size_t kLongestInput = 1 << 20;
constexpr itimerval kTimeForOneInput = {.it_interval = {}, .it_value = {20, 0}};

struct Target {
  const char* name;
  int (*run)(const uint8_t* data, std::size_t size);
  FuzzInputs (*good)();
};

#define TARGET(name) {#name, fuzz_##name, good_##name},
constexpr Target kTargets[] = {
#include "targets.def"
};
#undef TARGET

// Damages good inputs in the ways in which readers go wrong.
class Mutator {
 public:
  explicit Mutator(FuzzInputs good) : good_(std::move(good)) { good_.emplace_back(); }

  Input next() {
    Input input = pick();
    for (std::size_t changes = number(6); changes > 0; --changes) change(input);
    if (input.size() > kLongestInput) input.resize(kLongestInput);
    return input;
  }

 private:
  std::size_t number(std::size_t below) { return random_() % below; }
  const Input& pick() { return good_[number(good_.size())]; }

  void change(Input& input) {
    const std::size_t at = number(input.size() + 1);
    const std::size_t length = std::min(number(16), input.size() - at);
    const auto place = input.begin() + static_cast<std::ptrdiff_t>(at);
    const auto end = place + static_cast<std::ptrdiff_t>(length);
    switch (number(6)) {
      case 0:
        std::generate(place, end, [this] { return static_cast<uint8_t>(random_()); });
        break;
      case 1:
        overwrite(input, at);
        break;
      case 2:
        input.erase(place, end);
        break;
      case 3:
        input.resize(at);
        break;
      case 4: {
        const Input again(place, end);
        input.insert(place, again.begin(), again.end());
        break;
      }
      default: {
        const Input& other = pick();
        input.insert(place, other.begin(), other.end());
      }
    }
  }

  // Counts and lengths are numbers of one to four bytes.
  void overwrite(Input& input, std::size_t at) {
    static constexpr int32_t kNumbers[] = {0,   -1,  1,     127,   128,       255,
                                           256, -99, 32767, 65535, INT32_MAX, INT32_MIN};
    const int32_t value = kNumbers[number(std::size(kNumbers))];
    const std::size_t size = std::min<std::size_t>(std::size_t{1} << number(3), input.size() - at);
    const auto* bytes = reinterpret_cast<const uint8_t*>(&value);
    std::copy_n(bytes, size, input.begin() + static_cast<std::ptrdiff_t>(at));
  }

  FuzzInputs good_;
  std::mt19937 random_{1};
};

// What a target is working on, seen by the process that waits for it.
struct Shared {
  std::size_t size;
  uint8_t bytes[kLongestInput];
};

// A process that runs one target.
class Run {
 public:
  Run(const Target& target, double seconds) : target_(target) {
    shared_ = static_cast<Shared*>(
        ::mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    process_ = ::fork();
    if (process_ == 0) {
      feed(seconds);
      ::_exit(0);
    }
  }

  // False when an input ended the process; it is saved then.
  bool finish() {
    int status = 0;
    ::waitpid(process_, &status, 0);
    if (status == 0) return true;
    const std::string name = std::string("fuzz-") + target_.name + ".bin";
    const std::string file = std::filesystem::temp_directory_path() / name;
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(shared_->bytes),
               static_cast<std::streamsize>(shared_->size));
    const char* reason = WIFSIGNALED(status) ? ::strsignal(WTERMSIG(status)) : "an error";
    std::printf("%s ends with %s; its %zu bytes are saved in %s\n", target_.name, reason,
                shared_->size, file.c_str());
    return false;
  }

 private:
  void feed(double seconds) {
    // Log lines would bury what a sanitizer writes, which does not use this stream.
    stderr = std::fopen("/dev/null", "w");
    using Time = std::chrono::steady_clock;
    const auto until = Time::now() + std::chrono::duration<double>(seconds);
    Mutator mutator(target_.good());
    std::size_t inputs = 0;
    for (; Time::now() < until; ++inputs) {
      const Input input = mutator.next();
      shared_->size = input.size();
      std::copy(input.begin(), input.end(), shared_->bytes);
      ::setitimer(ITIMER_PROF, &kTimeForOneInput, nullptr);  // of work, however busy the machine
      target_.run(input.data(), input.size());
    }
    std::printf("%s: %zu inputs\n", target_.name, inputs);
    std::fflush(stdout);
  }

  const Target& target_;
  Shared* shared_;
  pid_t process_;
};

int replay(const Target& target, const char* file) {
  std::ifstream saved(file, std::ios::binary);
  const Input input{std::istreambuf_iterator<char>(saved), {}};
  return target.run(input.data(), input.size());
}

}  // namespace

int main(int argc, char** argv) {
  std::span<char*> words(argv + 1, static_cast<std::size_t>(argc - 1));
  double seconds = 3;
  if (words.size() > 1 && words[0] == std::string("--seconds")) {
    seconds = std::stod(words[1]);
    words = words.subspan(2);
  }
  std::vector<Run> runs;
  for (const Target& target : kTargets) {
    const bool isNamed = std::ranges::find(words, std::string(target.name)) != words.end();
    if (isNamed && words.size() == 2 && std::ifstream(words[1])) return replay(target, words[1]);
    if (isNamed || words.empty()) runs.emplace_back(target, seconds);
  }
  return static_cast<int>(std::ranges::count_if(runs, [](Run& run) { return !run.finish(); }));
}

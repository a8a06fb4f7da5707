// Threads that wait beside the game and share its painting.
#pragma once

#include <algorithm>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

inline int processors() {
  return std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
}

class Helpers {
 public:
  using Work = std::function<void(int part)>;
  explicit Helpers(int threads);
  ~Helpers();
  Helpers(const Helpers&) = delete;
  Helpers& operator=(const Helpers&) = delete;

  // Does all parts, each once, here and on those threads that come in time. Only so many are woken.
  void share(int parts, const Work& work, int helpers);
  void share(int parts, const Work& work) { share(parts, work, static_cast<int>(threads_.size())); }

 private:
  using Lock = std::unique_lock<std::mutex>;
  void help();
  void takeParts(Lock& lock);

  std::mutex mutex_;
  std::condition_variable begun_, finished_;
  const Work* work_ = nullptr;
  int parts_ = 0, next_ = 0, done_ = 0;
  bool ends_ = false;
  std::vector<std::jthread> threads_;
};

}  // namespace engine

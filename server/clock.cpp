#include "server/clock.h"

#include <chrono>

namespace server {

int64_t Clock::running() const {
  using namespace std::chrono;
  if (const int64_t simulated = simulated_) return simulated;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace server

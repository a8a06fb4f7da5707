#include "server/clock.h"

#include <chrono>
#include <ctime>

#include "engine/core/clock.h"

namespace server {

Clock::Clock() {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  ahead_ = (int64_t{local.tm_gmtoff} - kHomeZone) * 1000;
}

int32_t Clock::month() const {
  const engine::DateTime date = engine::fromSeconds(seconds() + kHomeZone);
  return date.year * 12 + date.month - 1;
}

int64_t Clock::running() const {
  using namespace std::chrono;
  if (const int64_t simulated = simulated_) return simulated;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace server

/*
 * Reckons the game's time from the wall clock or a simulated one, and carries it on by running()
 * while the wall clock shows a time before this game.
 */
#include "server/clock.h"

#include <chrono>
#include <ctime>

#include "engine/core/clock.h"

namespace server {

namespace {

template <class Source>
int64_t milliseconds() {
  using std::chrono::duration_cast;
  return duration_cast<std::chrono::milliseconds>(Source::now().time_since_epoch()).count();
}
constexpr auto onAnyWall = milliseconds<std::chrono::system_clock>;
constexpr auto steady = milliseconds<std::chrono::steady_clock>;

}  // namespace

int32_t Clock::seconds() const {
  const int64_t now = onTheWall() + ahead_;
  if (now >= kThisGame * 1000) known_ = now - running();
  return static_cast<int32_t>(std::max(now, known_ + running()) / 1000);
}

int32_t Clock::month() const {
  // January follows December by one: 2026-01 gives 2026 * 12 + 0 = 24312.
  const engine::DateTime date = engine::fromSeconds(seconds() + kHomeZone);
  return date.year * 12 + date.month - 1;
}

int64_t Clock::running() const {
  static const int64_t begin = onAnyWall() - steady();
  if (const int64_t simulated = simulated_) return simulated;
  return begin + steady();
}

// Asked for each time: summer time begins and ends while the game is open.
int64_t Clock::onTheWall() const {
  const int64_t simulated = simulated_, now = simulated ? simulated : onAnyWall();
  const std::time_t seconds = now / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  // At UTC+1 this takes off seven hours: noon there, 11:00 UTC, becomes 04:00 UTC, which is noon
  // at home.
  return now + (int64_t{local.tm_gmtoff} - kHomeZone) * 1000;
}

}  // namespace server

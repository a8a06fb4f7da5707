// The server's own time: it runs as the wall clock does, or as a client's simulated one.
#pragma once

#include <atomic>
#include <cstdint>

namespace server {

class Clock {
 public:
  static constexpr int kHomeZone = 8 * 3600;  // where the game is at home: so much before UTC

  // Seconds since 1970, UTC.
  int32_t seconds() const { return static_cast<int32_t>((running() + ahead_) / 1000); }
  // Of the game: another number each day.
  int32_t day() const { return (seconds() + kHomeZone) / (24 * 3600); }
  // Milliseconds for measuring: setting the clock leaves them alone.
  int64_t running() const;

  // It is this time now, and goes on from there.
  void set(int64_t utcSeconds) { ahead_ = utcSeconds * 1000 - running(); }
  // Runs as a simulated clock does, which tells its time whenever that has moved.
  void follow(int64_t simulatedMilliseconds) { simulated_ = simulatedMilliseconds; }

 private:
  std::atomic<int64_t> simulated_ = 0;  // 0 = none is followed
  std::atomic<int64_t> ahead_ = 0;
};

}  // namespace server

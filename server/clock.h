// The server's own time: it runs as the wall clock does, or as a client's simulated one.
#pragma once

#include <atomic>
#include <cstdint>

namespace server {

class Clock {
 public:
  static constexpr int kDay = 24 * 3600;
  static constexpr int kHomeZone = 8 * 3600;  // where the game is at home: so much before UTC

  // Meals, sieges and new days come by the hour of the game's home. So the wall clock of whoever
  // plays here is told as if he lived there.
  Clock();

  // Seconds since 1970, UTC.
  int32_t seconds() const { return static_cast<int32_t>((running() + ahead_) / 1000); }
  // Of the game: another number each day, each Monday, and each month.
  int32_t day() const { return dayOf(seconds()); }
  int32_t week() const { return (day() + kFirstWeekday) / 7; }
  int32_t month() const;
  static int32_t dayOf(int32_t utcSeconds) { return (utcSeconds + kHomeZone) / kDay; }
  static int32_t beginOf(int32_t day) { return day * kDay - kHomeZone; }
  // Milliseconds for measuring: setting the clock leaves them alone.
  int64_t running() const;

  // It is this time now, and goes on from there.
  void set(int64_t utcSeconds) { ahead_ = utcSeconds * 1000 - running(); }
  // Runs as a simulated clock does, which tells its time whenever that has moved.
  void follow(int64_t simulatedMilliseconds) { simulated_ = simulatedMilliseconds; }

 private:
  static constexpr int kFirstWeekday = 3;  // 1970 began on a Thursday

  std::atomic<int64_t> simulated_ = 0;  // 0 = none is followed
  std::atomic<int64_t> ahead_ = 0;
};

}  // namespace server

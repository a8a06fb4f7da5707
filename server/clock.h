// The server's own time: it runs as the wall clock does, or as a client's simulated one.
#pragma once

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <utility>

namespace server {

class Clock {
 public:
  static constexpr int kDay = 24 * 3600;
  static constexpr int kHomeZone = 8 * 3600;  // where the game is at home: so much before UTC

  // Seconds since 1970, UTC. Meals, sieges and new days come by the hour of the game's home: so the
  // wall clock of whoever plays here is told as if he lived there.
  int32_t seconds() const;
  // Of the game: another number each day, each Monday, and each month.
  int32_t day() const { return dayOf(seconds()); }
  int32_t week() const { return (day() + kFirstWeekday) / 7; }
  int32_t month() const;
  static int32_t dayOf(int32_t utcSeconds) { return (utcSeconds + kHomeZone) / kDay; }
  static int32_t beginOf(int32_t day) { return day * kDay - kHomeZone; }

  // Whoever waits since a saved moment, or for one, reads it by this, which puts it right: people
  // set their clocks back, and then it lies ahead. But what has happened can't, and no plan lies
  // further ahead than its longest wait. What a player has paid for or done keeps its date: the
  // clock may only be behind for a moment.
  //   if (now >= clock.read(hunter.foundAt) + kPause) ...
  //   if (now >= clock.read(plan.due, kLongestWait)) ...
  int32_t& read(int32_t& moment, int32_t longestWait = 0) const {
    putRight(moment, longestWait);
    return moment;
  }
  // Whether it had to be: then whoever was told of it hears it again.
  bool putRight(int32_t& moment, int32_t longestWait = 0) const {
    const int32_t latest = seconds() + longestWait;
    return std::exchange(moment, std::min(moment, latest)) > latest;
  }

  // An empty battery has set the wall clock to a year before this game. Until somebody puts it
  // right, time goes on from the latest moment that is known.
  static constexpr int64_t kThisGame = 1'640'995'200;  // 2022
  bool isLost() const { return onTheWall() + ahead_ < kThisGame * 1000; }
  void knows(int32_t moment) {
    known_ = std::max<int64_t>(known_, int64_t{moment} * 1000 - running());
  }

  // Milliseconds for measuring: neither setting the clock nor a machine that sleeps moves them.
  int64_t running() const;

  // It is this time now, and goes on from there.
  void set(int64_t utcSeconds) { ahead_ = utcSeconds * 1000 - onTheWall(); }
  // Runs as a simulated clock does, which tells its time whenever that has moved.
  void follow(int64_t simulatedMilliseconds) { simulated_ = simulatedMilliseconds; }

 private:
  static constexpr int kFirstWeekday = 3;  // 1970 began on a Thursday

  int64_t onTheWall() const;  // milliseconds, as if at home

  std::atomic<int64_t> simulated_ = 0;  // 0 = none is followed
  std::atomic<int64_t> ahead_ = 0;
  mutable std::atomic<int64_t> known_ = INT64_MIN / 2;  // so far ahead of running(); nothing yet
};

}  // namespace server

// The one clock: frame time, fixed steps, seconds since start, dates. Tests and flows drive it.
#pragma once

#include <chrono>
#include <cstdint>

namespace engine {

struct DateTime {
  int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, millisecond = 0;
  friend bool operator==(const DateTime&, const DateTime&) = default;
};

// Wall-clock time as seconds from 1970-01-01 00:00 of the same clock, and back.
int64_t toSeconds(const DateTime& time);
DateTime fromSeconds(int64_t seconds, int millisecond = 0);

class Clock {
 public:
  // Real time, as a window needs it.
  Clock();
  // Time that only moves when told to, as tests and flows need it; starts at this UTC second.
  static Clock simulated(int64_t utcSeconds);
  bool isSimulated() const { return simulated_; }

  double frameTime() const { return frameTime_; }  // seconds the last frame took, scaled
  double time() const { return time_; }            // scaled seconds since start
  int64_t frames() const { return frames_; }       // since start
  double realTime() const;                         // unscaled seconds since start
  double timeScale() const { return timeScale_; }  // 1 = as on the wall
  void timeScale(double scale) { timeScale_ = scale; }

  int64_t utcSeconds() const { return utcMilliseconds() / 1000; }
  int64_t utcMilliseconds() const;
  DateTime utcNow() const;
  DateTime localNow() const;

  // Simulated time only. A turn of the application moves it by itself.
  void advance(double seconds);
  void setUtcSeconds(int64_t seconds);

 private:
  friend class App;
  // A frame begins this long after the last one. Simulated time moves by as much.
  void beginFrame(double realSeconds);

  bool simulated_ = false;
  double timeScale_ = 1;
  double frameTime_ = 0;
  double time_ = 0;
  int64_t frames_ = 0;
  double simulatedTime_ = 0;
  int64_t utcStartMs_ = 0;
  std::chrono::steady_clock::time_point start_;
};

}  // namespace engine

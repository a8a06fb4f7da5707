// Frame time, real and simulated time, and dates.
#include "engine/core/clock.h"

#include <cmath>
#include <ctime>

namespace engine {

namespace {

constexpr int kMsPerSecond = 1000;

int64_t toMilliseconds(double seconds) {
  // Rounds to the nearest millisecond instead of cutting off: 0.0016 s gives 2, not 1.
  return std::llround(seconds * kMsPerSecond);
}

}  // namespace

int64_t toSeconds(const DateTime& time) {
  using namespace std::chrono;
  // Counted from the first of the month, so that a day or month too many runs on.
  const year_month_day monthStart = year(time.year) / January / day(1) + months(time.month - 1);
  // Month 14 and day 30 of 2023, for example: 13 months after January is February 2024, and 29
  // days after its first is 1 March 2024.
  const auto day = sys_days(monthStart).time_since_epoch() + days(time.day - 1);
  return std::chrono::seconds(day + hours(time.hour) + minutes(time.minute)).count() + time.second;
}

DateTime fromSeconds(int64_t seconds, int millisecond) {
  using namespace std::chrono;
  const sys_seconds moment{std::chrono::seconds(seconds)};
  // Rounds towards the past, so that the time of day stays positive before 1970: second -1 becomes
  // 1969-12-31 23:59:59. A plain cast would give 1970-01-01 and a negative time of day.
  const sys_days date = floor<days>(moment);
  const year_month_day ymd(date);
  const hh_mm_ss clock(moment - date);
  return {static_cast<int>(ymd.year()),
          static_cast<int>(static_cast<unsigned>(ymd.month())),
          static_cast<int>(static_cast<unsigned>(ymd.day())),
          static_cast<int>(clock.hours().count()),
          static_cast<int>(clock.minutes().count()),
          static_cast<int>(clock.seconds().count()),
          millisecond};
}

Clock::Clock() : start_(std::chrono::steady_clock::now()) {}

Clock Clock::simulated(int64_t utcSeconds) {
  Clock clock;
  clock.simulated_ = true;
  clock.setUtcSeconds(utcSeconds);
  return clock;
}

double Clock::realTime() const {
  if (simulated_) return simulatedTime_;
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count();
}

int64_t Clock::utcMilliseconds() const {
  if (simulated_) return utcStartMs_ + toMilliseconds(simulatedTime_);
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

DateTime Clock::utcNow() const {
  const int64_t now = utcMilliseconds();
  return fromSeconds(now / kMsPerSecond, static_cast<int>(now % kMsPerSecond));
}

DateTime Clock::localNow() const {
  const int64_t now = utcMilliseconds();
  const std::time_t seconds = now / kMsPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  // The zone's offset is added first because fromSeconds knows no zones: with an offset of 28800,
  // second 0 reads as 08:00.
  return fromSeconds(seconds + local.tm_gmtoff, static_cast<int>(now % kMsPerSecond));
}

void Clock::advance(double seconds) {
  simulatedTime_ += seconds;
  // Only the scaled time feels timeScale_; the simulated wall clock moves by the full step. The
  // frame count and frameTime_ stay as they are.
  time_ += seconds * timeScale_;
}

void Clock::setUtcSeconds(int64_t seconds) {
  // Takes off what has been simulated already, since utcMilliseconds adds it again. After 5
  // simulated seconds, setting 100 stores 95000, and 95000 + 5000 reads back as 100000.
  utcStartMs_ = seconds * kMsPerSecond - toMilliseconds(simulatedTime_);
}

void Clock::beginFrame(double realSeconds) {
  frameTime_ = realSeconds * timeScale_;
  time_ += frameTime_;
  ++frames_;
  if (simulated_) simulatedTime_ += realSeconds;
}

}  // namespace engine

// Waiting for midnight and other hours.
#include "net/conn/day_change.h"

#include "framework/events/time_event.h"
#include "framework/game/session.h"
#include "framework/util/math.h"

namespace {

// A repeating timer compares the server time with that of the check before, and reports either a
// new day or a due hour, not both.
constexpr double kCheckEvery = 1;
constexpr int kDay = 86400;
constexpr int kSetBack = 60;  // seconds; each ping may do so by one or two

}  // namespace

void Day2Day::f_Start() {
  ccTimeEvent::GetInstance().f_UnRegEvent(checkId_);
  checkId_ = ccTimeEvent::GetInstance().f_RegEvent(kCheckEvery, true, {}, {this, &Day2Day::check});
}

void Day2Day::check() {
  if (session().m_iNewServerTime() == kNone) return;
  const int64_t now = session().f_GetServerTime();
  const int today = ccMath::f_GetTotalDaysByTime(now);
  const int before = std::exchange(day_, today);
  // With checkedAt_ at 1000, a time of 939 counts as set back (999 < 1000), 940 does not.
  const bool isSetBack = now + kSetBack < std::exchange(checkedAt_, now);
  // Called before the branch, so the hour is taken even when onNextDay_ answers for both.
  const bool hasHourCome = session().f_TakeHour();
  if (isSetBack || (before != kNone && before < today))
    onNextDay_();
  else if (hasHourCome)
    onHour_();
}

DateTime Day2Day::mNextDayTime() {
  const int64_t now = session().f_GetServerTime();
  // At second 86000 of the day this adds 400; at midnight itself, a full day.
  return ccMath::time_t2DateTime(now + kDay - ccMath::f_GetSecondOfDayByTime(now));
}

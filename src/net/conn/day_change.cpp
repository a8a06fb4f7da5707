// Waiting for midnight.
#include "net/conn/day_change.h"

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/util/math.h"

namespace {

constexpr double kCheckEvery = 4;
constexpr int kDay = 86400;
constexpr int kAfterMidnight = 4;  // the server has changed its day for certain

}  // namespace

void Day2Day::f_Start() {
  for (const int id : {checkId_, dayId_}) ccTimeEvent::GetInstance().f_UnRegEvent(id);
  checkId_ = ccTimeEvent::GetInstance().f_RegEvent(kCheckEvery, true, {},
                                                   {this, &Day2Day::waitForServerTime});
}

void Day2Day::waitForServerTime() {
  if (session().m_iNewServerTime() == kNone) return;
  ccTimeEvent::GetInstance().f_UnRegEvent(checkId_);
  waitForNextDay();
}

void Day2Day::waitForNextDay() {
  const int64_t now = session().f_GetServerTime();
  const int delay = kDay + kAfterMidnight - ccMath::f_GetSecondOfDayByTime(now);
  nextDay_ = now + delay;
  dayId_ = ccTimeEvent::GetInstance().f_RegEvent(delay, false, {}, {this, &Day2Day::onNextDay});
}

// The server may have set its clock back in the meantime.
void Day2Day::onNextDay() {
  const bool isThere = session().f_GetServerTime() >= nextDay_ - kAfterMidnight;
  waitForNextDay();
  if (isThere) gameEvents().f_Broadcast(MessageDef::TheNextDay);
}

DateTime Day2Day::mNextDayTime() const {
  return ccMath::time_t2DateTime(nextDay_);
}

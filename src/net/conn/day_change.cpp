// Waiting for midnight.
#include "net/conn/day_change.h"

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/util/math.h"

namespace {

constexpr double kCheckEvery = 1;
constexpr int kDay = 86400;
constexpr int kAfterMidnight = 4;  // the server has changed its day for certain

}  // namespace

void Day2Day::f_Start() {
  ccTimeEvent::GetInstance().f_UnRegEvent(checkId_);
  checkId_ = ccTimeEvent::GetInstance().f_RegEvent(kCheckEvery, true, {}, {this, &Day2Day::check});
}

void Day2Day::check() {
  if (session().m_iNewServerTime() == kNone) return;
  const int64_t now = session().f_GetServerTime();
  const bool isThere = nextDay_ != 0 && now >= nextDay_;
  const bool wasSetBack = nextDay_ - now > kDay;
  if (nextDay_ == 0 || isThere || wasSetBack)
    nextDay_ = now + kDay + kAfterMidnight - ccMath::f_GetSecondOfDayByTime(now);
  if (isThere) gameEvents().f_Broadcast(MessageDef::TheNextDay);
}

DateTime Day2Day::mNextDayTime() const {
  return ccMath::time_t2DateTime(nextDay_);
}

// Counting down, and who is due.
#include "framework/events/time_event.h"

#include "framework/events/engine_root.h"
#include "framework/util/math.h"

ccTimeEvent& ccTimeEvent::GetInstance() {
  return EngineRoot::component<ccTimeEvent>();
}

int ccTimeEvent::f_RegEventForTeam(int iTeamId, double fDelayTime, bool bRePeat, Arg oData,
                                   ccCallback tccCallback, bool bUsePause) {
  if (fDelayTime < 0 || !tccCallback) return kNone;
  const int id = FrameworkMath::f_CreateKeyId();
  entries_.add(std::make_shared<TimeEventEntry>(TimeEventEntry{.id = id,
                                                               .team = iTeamId,
                                                               .delay = fDelayTime,
                                                               .repeats = bRePeat,
                                                               .usesPause = bUsePause,
                                                               .data = std::move(oData),
                                                               .callback = std::move(tccCallback),
                                                               .remaining = fDelayTime}));
  // The clock starts with the first registration; until then nothing ticks.
  if (ticking_ == 0) start();
  return id;
}

void ccTimeEvent::f_UnRegEvent(int iEventId) {
  remove([&](const TimeEventEntry& entry) { return entry.id == iEventId; });
}

int ccTimeEvent::f_UnRegEventForTeam(int iTeamId) {
  // Entries of f_RegEvent have kNone as their team, so passing kNone removes all of those.
  return remove([&](const TimeEventEntry& entry) { return entry.team == iTeamId; });
}

// Takes effect through a restart, which also ends a pause.
void ccTimeEvent::f_ChangePingTime(double fTime) {
  interval_ = fTime;
  start();
}

void ccTimeEvent::start() {
  // Without this the old wait would go on beside the new one and entries would count down twice as
  // often.
  cancel(ticking_);
  ticking_ = everyReal(interval_, interval_, {this, &ccTimeEvent::tick});
  // Components begin paused, and entries with usesPause would never count.
  f_Resume();
}

void ccTimeEvent::tick() {
  // This tick only clears; nothing is counted or called in it.
  if (std::exchange(clears_, false)) {
    entries_.clear();
    return;
  }
  entries_.forEach([this](const Entry& entry) {
    if (entry->usesPause && IsPaused()) return;
    if (!countDown(*entry)) return;
    guarded(entry->callback.ownerName(), [&] { entry->callback(entry->data); });
    // Set anew from the full delay, without the overshoot: 0.25 s falls to 0.15, 0.05 and -0.05,
    // so it repeats every 0.3 s. A repeating entry goes too once its callback can no longer be
    // called.
    entry->remaining = entry->delay;
    if (!entry->repeats || !entry->callback) entries_.remove(entry);
  });
}

bool ccTimeEvent::countDown(TimeEventEntry& entry) const {
  // Single precision decides in which tick a delay ends. In a long one it would lose minutes.
  constexpr double kLong = 512;
  // A delay of 600 s counts in double precision down to 512 and in single precision from there.
  if (entry.remaining > kLong)
    entry.remaining -= interval_;
  else
    entry.remaining = static_cast<float>(entry.remaining) - static_cast<float>(interval_);
  // Zero is not yet due: 0.1 s stands at 0 after the first tick and falls below it in the second.
  return entry.remaining < 0;
}

template <class Matches>
int ccTimeEvent::remove(Matches matches) {
  int removed = 0;
  entries_.forEach([&](const Entry& entry) {
    if (matches(*entry)) removed += entries_.remove(entry);
  });
  return removed;
}

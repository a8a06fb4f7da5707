// Callbacks after a delay, once or again and again.
#pragma once

#include "engine/core/listeners.h"
#include "framework/events/dispatcher_mono.h"

// Counts in ticks of 0.1 s by the clock on the wall, whatever the speed of a battle. A callback is
// due in the first tick that brings its time below 0: 0 s in tick 1, 0.1 s in tick 2. One that is
// registered during a tick is counted in it, one that is removed is gone at once.
class ccTimeEvent : public FLEventDispatcherMono {
 public:
  static ccTimeEvent& GetInstance();

  // Gives an id for f_UnRegEvent, or kNone when the delay is negative or there is no callback. With
  // bUsePause it does not count while f_Pause holds.
  int f_RegEvent(double fDelayTime, bool bRePeat, Arg oData, ccCallback tccCallback,
                 bool bUsePause = false) {
    return f_RegEventForTeam(kNone, fDelayTime, bRePeat, std::move(oData), std::move(tccCallback),
                             bUsePause);
  }
  // The same in a group that can be removed together.
  int f_RegEventForTeam(int iTeamId, double fDelayTime, bool bRePeat, Arg oData,
                        ccCallback tccCallback, bool bUsePause = false);
  void f_UnRegEvent(int iEventId);
  int f_UnRegEventForTeam(int iTeamId);  // how many there were

  void f_Pause() { OnPauseGame(); }
  void f_Resume() { OnResumeGame(); }
  void f_ChangePingTime(double fTime);  // seconds from tick to tick
  // Removes all in the next tick, with those registered until then.
  void f_Clear() { clears_ = true; }

 private:
  struct TimeEventEntry {
    int id;
    int team;
    double delay;
    bool repeats;
    bool usesPause;
    Arg data;
    ccCallback callback;
    double remaining;
  };
  using Entry = std::shared_ptr<TimeEventEntry>;

  void start();
  void tick();
  bool countDown(TimeEventEntry& entry) const;  // true when it is due
  template <class Matches>
  int remove(Matches matches);

  ListenerList<Entry, kTimerRule> entries_;
  double interval_ = 0.1;
  WaitId ticking_ = 0;
  bool clears_ = false;
};

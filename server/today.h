// What counts for a day, a week or a month only, and then begins anew.
//
//   struct RiotsCalmed {
//     int32_t times = 0;
//     FIELDS(times)
//   };
//   today<RiotsCalmed>(player).times += 1;
//   yesterday<RiotsCalmed>(player).times
//
// All players together have one as well: today<Chapter>(realm). Weeks begin on Monday; a festival
// lasts a month. The time is the server's own.
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/fields.h"
#include "server/clock.h"

namespace server {

// The counts of the period that runs, and those of a few that were left before: who has set his
// clock ahead, or back, finds his own again when he returns.
template <class Counts>
struct Periods {
  int32_t number = 0;                            // of the period that runs
  Counts now{}, before{};                        // that one, and the one that came just before it
  std::vector<std::pair<int32_t, Counts>> left;  // the last one first
  FIELDS(number, now, before, left)

  Periods& at(int32_t present) {
    if (number == present) return *this;
    constexpr std::size_t kLeft = 4;  // a midnight may pass while the clock is wrong
    left.emplace(left.begin(), number - 1, std::move(before));
    left.emplace(left.begin(), number, std::move(now));
    now = take(present);
    before = take(present - 1);
    if (left.size() > kLeft) left.resize(kLeft);
    number = present;
    return *this;
  }

 private:
  Counts take(int32_t period) {
    const auto found = std::ranges::find(left, period, &std::pair<int32_t, Counts>::first);
    if (found == left.end()) return {};
    Counts counts = std::move(found->second);
    left.erase(found);
    return counts;
  }
};
template <class Counts>
struct Days : Periods<Counts> {};
template <class Counts>
struct Weeks : Periods<Counts> {};
template <class Counts>
struct Months : Periods<Counts> {};

// The clock of a player's server, or of the server itself.
template <class Owner>
const Clock& clockOf(const Owner& owner) {
  if constexpr (requires { owner.realm; })
    return owner.realm.clock;
  else
    return owner.clock;
}

template <class Counts, class Owner>
Counts& today(Owner& owner) {
  return owner.template state<Days<Counts>>().at(clockOf(owner).day()).now;
}
// Nothing when he was not there.
template <class Counts, class Owner>
const Counts& yesterday(Owner& owner) {
  return owner.template state<Days<Counts>>().at(clockOf(owner).day()).before;
}
template <class Counts, class Owner>
Counts& thisWeek(Owner& owner) {
  return owner.template state<Weeks<Counts>>().at(clockOf(owner).week()).now;
}
template <class Counts, class Owner>
Counts& thisMonth(Owner& owner) {
  return owner.template state<Months<Counts>>().at(clockOf(owner).month()).now;
}

// How long a player has been there: 1 on the day on which he made his role.
template <class Owner>
int32_t dayOfPlayer(const Owner& player) {
  return std::max(player.realm.clock.day() - Clock::dayOf(player.role.createTime), 0) + 1;
}

// For a record of which only a part begins anew: true once a day, and remembers that. A day to
// which the clock was set back is none of its own.
//   if (isNewDay(tower.day, player)) tower.resets = 0;
template <class Owner>
bool isNewDay(int32_t& day, const Owner& owner) {
  const int32_t today = clockOf(owner).day();
  return std::exchange(day, today) < today;
}

// The same for one that begins anew as a whole, but not with nothing: the last one stays in before,
// and who was only ahead finds it again.
template <class Record, class Owner>
bool isNewDay(Record& record, Record& before, int32_t Record::* day, const Owner& owner) {
  const int32_t today = clockOf(owner).day();
  if (record.*day > today && before.*day == today) std::swap(record, before);
  if (record.*day < today) before = record;
  return isNewDay(record.*day, owner);
}

}  // namespace server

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

#include <utility>

#include "engine/core/fields.h"
#include "server/clock.h"

namespace server {

// Two of the same kind, one behind the other.
template <class Counts>
struct Periods {
  int32_t number = 0;  // of the period that runs
  Counts now{}, before{};
  FIELDS(number, now, before)

  Periods& at(int32_t present) {
    if (number == present) return *this;
    before = number + 1 == present ? std::move(now) : Counts{};
    now = {};
    number = present;
    return *this;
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
Counts& yesterday(Owner& owner) {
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
  return player.realm.clock.day() - Clock::dayOf(player.role.createTime) + 1;
}

// For a record of which only a part begins anew: true once a day, and remembers that.
//   if (isNewDay(tower.day, player)) tower.resets = 0;
template <class Owner>
bool isNewDay(int32_t& day, const Owner& owner) {
  return std::exchange(day, clockOf(owner).day()) != day;
}

}  // namespace server

// For what is paid when a month is over.
#pragma once

#include "server/today.h"

namespace server {

// Hears of the counts of the last month that a player has left behind, with its number, and of
// those of later months that he has seen: the clock was behind on his last visit.
template <class Counts, class Owner, class Pay>
void forPastMonth(Owner& owner, Pay pay) {
  Months<Counts>& months = owner.template state<Months<Counts>>();
  const int32_t present = clockOf(owner).month();
  if (months.number == present) return pay(present - 1, months.before);
  if (months.number == 0 || months.number > present) return;
  pay(months.number, months.now);
  for (auto& [month, counts] : months.left)
    if (month > months.number && month < present) pay(month, counts);
}

}  // namespace server

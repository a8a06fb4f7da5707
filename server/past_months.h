// For what is paid when a month is over.
#pragma once

#include "server/today.h"

namespace server {

// Hears of the counts of the last month that a player has left behind, with its number.
template <class Counts, class Owner, class Pay>
void forPastMonth(Owner& owner, Pay pay) {
  Months<Counts>& months = owner.template state<Months<Counts>>();
  const int32_t present = clockOf(owner).month();
  if (months.number == present)
    pay(present - 1, months.before);
  else if (months.number > 0 && months.number < present)
    pay(months.number, months.now);
}

}  // namespace server

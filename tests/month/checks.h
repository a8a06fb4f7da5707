// What is wrong with a month, in words. Nothing when it was a good one.
#pragma once

#include "month/habit.h"

namespace month {

using Faults = std::vector<std::string>;

// Days on which he is far from the level that the game is made for.
Faults offPace(const Diary& diary);
// Ingots that are far more or fewer than the game is made for.
Faults offBudget(const Diary& diary);
// Goods that he gets day after day, and has little use for.
Faults piles(const Diary& diary);
// Days on which nothing was won and nothing grew.
Faults deadEnds(const Diary& diary);
// New stages on fewer than half of the evenings, or none for too long, while there are some.
Faults standstills(const Diary& diary);
// Weeks in which nothing was new.
Faults dullWeeks(const Diary& diary);
// Days that were over before they had begun.
Faults emptyDays(const Diary& diary);
// Habits that were open for a week, and never came to anything.
Faults idleHabits(const Diary& diary);
// Weeks in which fights between servers were decided before they began.
Faults decidedWeeks(const Diary& diary);
// Requests that his client offers, and that the server refuses again and again.
Faults vainOffers(const Diary& diary);

}  // namespace month

// The first evening of somebody who has just come to the game: what is new for him, and how soon.
#pragma once

#include "month/checks.h"

namespace month {

Diary playFirstEvening(uint32_t seed);
std::string printEvening(const Diary& evening);

// Quarters of an hour in which nothing was new.
Faults dullQuarters(const Diary& evening);

}  // namespace month

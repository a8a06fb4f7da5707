// Weighs enemies against the player's heroes as they grow: for whoever makes players or enemies
// stronger.
#pragma once

#include "month/diary.h"

namespace month {

// The day from which on he wins three of four fights, for each stage, land and floor of the tower,
// and the power that it takes, which is what pages recommend: the median of MONTH_SEED 1 to 8. Only
// the first two chapters recommend less: newcomers have smaller teams than the evening ends with.
std::string weighEnemies(const Diary& diary);

}  // namespace month

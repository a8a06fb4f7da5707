// Weighs enemies against the player's heroes as they grow: for whoever makes players or enemies
// stronger.
#pragma once

#include "month/diary.h"

namespace month {

// The day from which on he wins three of four fights, for each stage, land and floor of the tower,
// and the power that he has by then, which is what pages recommend.
std::string weighEnemies(const Diary& diary);

}  // namespace month

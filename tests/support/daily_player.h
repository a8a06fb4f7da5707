// Somebody who plays every day, with the heroes and things that he has found by some level.
#pragma once

#include "server/player.h"

namespace test {

void playUpTo(server::Player& player, int16_t level);

}  // namespace test

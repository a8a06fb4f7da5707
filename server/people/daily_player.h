// Somebody who plays every day and never pays, with the heroes and things that he has found by some
// level: for tests, and for flows about what opens then.
#pragma once

#include "server/player.h"

namespace server {

void playUpTo(Player& player, int16_t level);

}  // namespace server

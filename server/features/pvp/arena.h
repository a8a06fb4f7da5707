// Where players stand in the arena, for tasks and awards that ask for it.
#pragma once

#include "server/player.h"

namespace server {

struct ArenaPlaces {
  int32_t now = 0, best = 0;  // 1 is the top, 0 = he has not won one yet
};
ArenaPlaces arenaPlacesOf(Player& player);

}  // namespace server

// Where players stand in the arena, for whoever asks for it.
#pragma once

#include "server/player.h"

namespace server {

struct ArenaPlaces {
  int32_t now = 0, best = 0;  // 1 is the top, 0 = he has not won one yet
};
ArenaPlaces arenaPlacesOf(Player& player);
int64_t holderOf(Realm& realm, int32_t place);

}  // namespace server

// How far players have come in the dungeons, for tasks that ask for it.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "server/player.h"

namespace server {

struct DungeonProgress {
  int stars = 0, passedChapters = 0;
};
DungeonProgress progressIn(const Player& player, EM_DungeonType type);

}  // namespace server

// What the tower tells other features.
#pragma once

#include <cstdint>

namespace server {

class Player;

uint16_t bestStars(Player& player);  // of all his runs
int towerRankOf(Player& player);     // by these stars; 0 = he has none

}  // namespace server

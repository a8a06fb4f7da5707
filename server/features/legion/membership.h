// For whoever else puts somebody out of his legion.
#pragma once

#include "server/player.h"

namespace server {

void leaveLegion(Player& player);  // nothing happens when he is in none

}  // namespace server

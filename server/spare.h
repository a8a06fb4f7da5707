// What a player does not need: it can be spent on others, given up or exchanged.
#pragma once

#include "net/messages/goods.h"
#include "server/player.h"

namespace server {

// In the line-up, as a hero or worn by one, or reinforcing.
bool isInUse(const Player& player, int64_t id);

// New, and not in use.
bool isSpare(const Player& player, const SC_CardInit& card);
bool isSpare(const Player& player, const SC_TreasureInfo& treasure);

}  // namespace server

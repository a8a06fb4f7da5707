// What players see of each other.
#pragma once

#include "net/messages/friends.h"
#include "server/player.h"

namespace server {

struct Looks {
  int32_t face = 0;  // the hero as whom he is shown; 0 = his leader
  FIELDS(face)
};

int32_t awaySince(const Player& player);  // 0 = he is there
// The first of those who are always there, from this one on, who plays now.
Player& whoIsThere(Realm& realm, int64_t from);
int32_t dressOf(const Player& player);  // that his leader wears; 0 = none
UserView viewOf(Player& player);
UserExtra extraOf(Player& player);

// Tells the reader who this is. Messages that only name a player by his id follow it.
void introduce(Player& reader, Player& player);
void introduce(Player& reader, int64_t id);  // unless there is nobody

}  // namespace server

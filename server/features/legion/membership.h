// For whoever else puts somebody into a legion, or out of it.
#pragma once

#include "server/people/legions.h"

namespace server {

void leaveLegion(Player& player);  // nothing happens when he is in none
// Some of those who are always there join; a place stays free for players.
void letStrangersIn(Realm& realm, Legion& legion, int count);

}  // namespace server

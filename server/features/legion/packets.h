// What becomes of red packets whose giver is in the legion no more: the rest goes back to him.
#pragma once

#include "server/people/legions.h"

namespace server {

void takePacketsBack(Realm& realm, const Legion& legion, int64_t giver);
void endPackets(Realm& realm, const Legion& legion);  // with the legion

}  // namespace server

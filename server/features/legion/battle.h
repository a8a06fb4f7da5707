// For whoever must wait until a battle of the legions is over.
#pragma once

#include "server/people/legions.h"

namespace server {

bool isAtWar(Realm& realm, const Legion& legion);

}  // namespace server

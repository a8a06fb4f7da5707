// For whoever lets somebody into a legion.
#pragma once

#include "server/people/legions.h"

namespace server {

// A member who is always there makes today's offering soon.
void letOffer(Realm& realm, const Legion& legion, int64_t member);

}  // namespace server

// Players of other servers: met in the fights between servers, and known nowhere else.
#pragma once

#include <string>

#include "server/realm.h"

namespace server {

// Somebody of this server stands for each of them, with his heroes and gear: realm.find(id).
struct Stranger {
  int64_t id = 0;
  int32_t server = 0;  // on the list of servers
  std::string name;
};

Stranger strangerOf(int64_t id);
// One of about this level.
Stranger drawStranger(Realm& realm, int level);

}  // namespace server

// The legions of this server, and who is in them. A few are there from the start.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "server/player.h"

namespace server {

struct Legion {
  int64_t id = 0;
  std::string name;
  uint8_t icon = 0, level = 1;
  std::vector<int64_t> members;  // the leader first
  FIELDS(id, name, icon, level, members)
};

//   for (auto& [id, legion] : realm.state<Legions>().all) ...
struct Legions {
  std::map<int64_t, Legion> all = firstLegions();
  FIELDS(all)

  static std::map<int64_t, Legion> firstLegions();
};

Legion* legionOf(Player& player);  // null = he is in none
int64_t powerOf(Realm& realm, const Legion& legion);

}  // namespace server

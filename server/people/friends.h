// Who trusts whom.
#pragma once

#include <set>
#include <vector>

#include "engine/core/fields.h"
#include "server/player.h"

namespace server {

// How somebody stands to others, by their ids. A few of those who are always there are his friends
// from the start.
struct Relations {
  std::set<int64_t> friends = {6, 19, 21, 25, 29};
  std::set<int64_t> asking;  // who want to be friends
  std::set<int64_t> black;
  FIELDS(friends, asking, black)
};

std::vector<Player*> friendsOf(Player& player);
// Those of them who are always there, and do something by themselves.
std::vector<Player*> actingFriendsOf(Player& player);

}  // namespace server

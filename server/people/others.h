// Some dozens of players who are always there: to be ranked, met, asked, robbed and fought.
//
// They have heroes, gear and a legion like everybody else, so whatever works with a Player works
// with them. Nobody logs in as them, and they stay as they are: what a feature has to remember of
// them, it keeps by their ids, which never change.
#pragma once

#include <memory>
#include <vector>

#include "server/player.h"

namespace server {

inline constexpr int64_t kFirstOther = 1, kLastOther = 48;

// The strongest first, with these ids.
std::vector<std::unique_ptr<Player>> makeOthers(Realm& realm);

}  // namespace server

// Answers that only members of a legion get.
#pragma once

#include "server/people/legions.h"
#include "server/realm.h"

namespace server {

// With the legion that the player is in.
inline Realm::Answer forMembers(
    std::function<int32_t(Player& player, Legion& legion, ReadBuf& request)> answer) {
  return [answer = std::move(answer)](Player& player, ReadBuf& request) -> int32_t {
    Legion* legion = legionOf(player);
    return legion ? answer(player, *legion, request) : eOR_LegionNone;
  };
}

}  // namespace server

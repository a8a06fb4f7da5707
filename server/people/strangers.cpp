/*
 * Derives players of other servers from the ids of this server's others, with the server and the
 * name computed from the id and the draw limited by level.
 */
#include "server/people/strangers.h"

#include <ranges>

#include "server/people/others.h"

namespace server {

namespace {

constexpr int64_t kFirst = kLastKnown + 1;

}  // namespace

// Nobody on this server has his name.
Stranger strangerOf(int64_t id) {
  constexpr int kServers = 3;  // the fourth one is this
  return {id, static_cast<int32_t>(id % kServers) + 1, nameOfOther(kLastOther + id)};
}

Stranger drawStranger(Realm& realm, int level) {
  constexpr int kClose = 2;
  const int wanted = std::clamp<int>(level, levelOfOther(kLastOther), levelOfOther(kFirst));
  const auto firstBelow = [](int limit) {
    return *std::ranges::partition_point(std::views::iota(kFirst, kLastOther + 1),
                                         [=](int64_t id) { return levelOfOther(id) > limit; });
  };
  // Level 50 spans the ids of levels 48 to 52. A level above everybody's would put first behind
  // last, hence the clamp.
  const int64_t first = firstBelow(wanted + kClose), last = firstBelow(wanted - kClose - 1) - 1;
  return strangerOf(std::uniform_int_distribution(first, last)(realm.random));
}

}  // namespace server

#include "server/people/legions.h"

#include <algorithm>

#include "server/fight/side.h"
#include "server/people/others.h"
#include "server/realm.h"

namespace server {

namespace {

struct First {
  const char* name;
  uint8_t icon, level;
};
constexpr First kFirst[] = {{"虎豹骑", 202, 9},   {"白马义从", 205, 8}, {"江东子弟", 201, 8},
                            {"西凉铁骑", 206, 7}, {"陷阵营", 207, 6},   {"桃园义士", 203, 5},
                            {"丹阳精兵", 204, 3}, {"荆襄乡勇", 208, 1}};

}  // namespace

// The strong have found each other; the weakest eight are in none.
std::map<int64_t, Legion> Legions::firstLegions() {
  std::map<int64_t, Legion> all;
  int64_t member = kFirstOther;
  for (const First& first : kFirst) {
    const int64_t id = std::ssize(all) + 1;
    Legion& legion = all[id] = {id, first.name, first.icon, first.level, {}};
    for (int i = 0; i < 5; ++i) legion.members.push_back(member++);
  }
  return all;
}

Legion* legionOf(Player& player) {
  for (auto& [id, legion] : player.realm.state<Legions>().all)
    if (std::ranges::find(legion.members, player.id) != legion.members.end()) return &legion;
  return nullptr;
}

int64_t powerOf(Realm& realm, const Legion& legion) {
  int64_t sum = 0;
  for (const int64_t member : legion.members)
    if (const Player* player = realm.find(member)) sum += battlePower(*player);
  return sum;
}

}  // namespace server

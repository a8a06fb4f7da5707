/*
 * Turns the ids of a player's friends into players, passing over ids that the realm does not find;
 * the second list keeps only those for whom isOther holds.
 */
#include "server/people/friends.h"

#include "server/people/others.h"
#include "server/realm.h"

namespace server {

std::vector<Player*> friendsOf(Player& player) {
  std::vector<Player*> friends;
  for (const int64_t id : player.state<Relations>().friends)
    if (Player* one = player.realm.find(id)) friends.push_back(one);
  return friends;
}

std::vector<Player*> actingFriendsOf(Player& player) {
  std::vector<Player*> friends = friendsOf(player);
  std::erase_if(friends, [](const Player* one) { return !isOther(one->id); });
  return friends;
}

}  // namespace server

// Friends, and the players of whom one does not want to hear.
#include "server/people/friends.h"

#include "playerdata/lists/list_pool.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/realm.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

bool isFull(const Relations& relations) {
  return std::ssize(relations.friends) >= GameParamConst::FriendMaxNum;
}

BodyExtras about(EM_Change change) {
  return {.values = {static_cast<int32_t>(change)}, .text = {}};
}

void tellFriends(Player& player, const std::set<int64_t>& friends, EM_Change change) {
  std::vector<RC_InitFriend> list;
  for (const int64_t id : friends)
    if (Player* one = player.realm.find(id)) list.push_back({id, viewOf(*one), extraOf(*one)});
  player.push(list, about(change));
}

// In lists that carry only their ids.
void tellPlayers(Player& player, ChatSocketCommand list, const std::set<int64_t>& others,
                 EM_Change change) {
  std::vector<stPoolDelData> ids;
  for (const int64_t id : others) {
    Player* one = player.realm.find(id);
    if (!one) continue;
    introduce(player, *one);
    ids.push_back({id});
  }
  player.push(ids, about(change), list);
}

void part(Player& player, int64_t from) {
  if (player.state<Relations>().friends.erase(from) > 0)
    player.push(stPoolDelData{from}, ChatSocketCommand::RC_RemoveFriend);
}

int32_t listFriends(Player& player, ReadBuf& /*request*/) {
  tellFriends(player, player.state<Relations>().friends, EM_Change::Start);
  return OR_Succeed;
}

int32_t listAsking(Player& player, ReadBuf& /*request*/) {
  tellPlayers(player, ChatSocketCommand::RC_InitFriendApply, player.state<Relations>().asking,
              EM_Change::Start);
  return OR_Succeed;
}

int32_t listBlack(Player& player, ReadBuf& /*request*/) {
  tellPlayers(player, ChatSocketCommand::RC_InitBlack, player.state<Relations>().black,
              EM_Change::Start);
  return OR_Succeed;
}

// Those who are always there say yes at once.
int32_t askForFriendship(Player& player, ReadBuf& request) {
  Player* other = player.realm.find(request.f_ReadLong());
  if (!other) return eOR_UserNotFound;
  if (other == &player) return eOR_ParamErr;
  auto& own = player.state<Relations>();
  auto& theirs = other->state<Relations>();
  if (own.black.contains(other->id)) return eOR_PeerInBlack;
  if (theirs.black.contains(player.id)) return eOR_InPeerBlack;
  if (isFull(own) || isFull(theirs)) return eOR_FriendListIsFull;
  if (isOther(other->id)) {
    own.friends.insert(other->id);
    tellFriends(player, {other->id}, EM_Change::Gained);
  } else if (theirs.asking.insert(player.id).second) {
    tellPlayers(*other, ChatSocketCommand::RC_InitFriendApply, {player.id}, EM_Change::Gained);
  }
  return OR_Succeed;
}

int32_t endFriendship(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  if (!player.state<Relations>().friends.contains(id)) return eOR_UserNotFound;
  part(player, id);
  if (Player* other = player.realm.find(id)) part(*other, player.id);
  return OR_Succeed;
}

int32_t blacklist(Player& player, ReadBuf& request) {
  Player* other = player.realm.find(request.f_ReadLong());
  if (!other) return eOR_UserNotFound;
  part(player, other->id);
  part(*other, player.id);
  if (player.state<Relations>().black.insert(other->id).second)
    tellPlayers(player, ChatSocketCommand::RC_InitBlack, {other->id}, EM_Change::Gained);
  return OR_Succeed;
}

}  // namespace

void addFriends(Realm& realm) {
  realm.on(ChatSocketCommand::CR_InitFriend, listFriends);
  realm.on(ChatSocketCommand::CR_InitFriendApply, listAsking);
  realm.on(ChatSocketCommand::CR_InitBlack, listBlack);
  realm.on(ChatSocketCommand::CR_ApplyFriend, askForFriendship);
  realm.on(ChatSocketCommand::CR_RemoveFriend, endFriendship);
  realm.on(ChatSocketCommand::CR_Black, blacklist);
}

}  // namespace server

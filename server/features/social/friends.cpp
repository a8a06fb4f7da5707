// Friends: who is one, who wants to be, the vigour that they give each other, and the players of
// whom one does not want to hear.
#include "server/people/friends.h"

#include "engine/draw/writing.h"
#include "playerdata/lists/list_pool.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

bool isFull(const Relations& relations) {
  return std::ssize(relations.friends) >= GameParamConst::FriendMaxNum;
}

// The kind of change travels as the only value of the extras, beside the list itself, and the text
// stays empty.
BodyExtras about(EM_Change change) {
  return {.values = {static_cast<int32_t>(change)}, .text = {}};
}

// Ids that the realm cannot find are left out, so the pushed list may be shorter than the set. It
// goes out even when it is empty.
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
    // Comes before the push below, because the list itself names this player by nothing but the
    // id.
    introduce(player, *one);
    ids.push_back({id});
  }
  player.push(ids, about(change), list);
}

// What friends have given each other today.
struct Gifts {
  // The keys allow one gift for each friend and day. In takeVigor a gift moves from waiting to
  // taken and keeps its time; given is the giver's own record and does not change when the friend
  // takes the gift.
  std::map<int64_t, int32_t> given, waiting, taken;  // when, by the friend
  FIELDS(given, waiting, taken)
};

// Ends the friendship on one side only, so callers run it once for each of the two. Where there
// was no friendship it returns at once and sends nothing, which lets blacklist call it for
// anybody.
void part(Player& player, int64_t from) {
  if (player.state<Relations>().friends.erase(from) == 0) return;
  // A gift not yet taken goes with the friendship. The entries in given and taken stay, so parting
  // and making friends again on the same day does not allow a player a second gift to the same
  // friend.
  today<Gifts>(player).waiting.erase(from);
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

// Here and in forget, the set and the list at the client change together: a message goes out only
// when the set really changed, so a repeated request is silent.
void listen(Player& player, ChatSocketCommand list, std::set<int64_t>& others, int64_t id) {
  if (others.insert(id).second) tellPlayers(player, list, {id}, EM_Change::Gained);
}
void forget(Player& player, ChatSocketCommand list, std::set<int64_t>& others, int64_t id) {
  if (others.erase(id) > 0) tellPlayers(player, list, {id}, EM_Change::Removed);
}

// Writes one side only and tests nothing, so hindrance has to be asked before. A pending request
// from the other is dropped first; it would otherwise remain in the list beside the new friend.
void befriend(Player& player, Player& other) {
  forget(player, ChatSocketCommand::RC_InitFriendApply, player.state<Relations>().asking, other.id);
  if (player.state<Relations>().friends.insert(other.id).second)
    tellFriends(player, {other.id}, EM_Change::Gained);
}

// Why they cannot be friends.
int32_t hindrance(Player& player, Player& other) {
  auto& own = player.state<Relations>();
  auto& theirs = other.state<Relations>();
  // Blacklists come before full lists, and the player's own before that of the other, so the first
  // reason that applies is the one reported. With 0 for OR_Succeed, callers can test the result as
  // a condition.
  if (own.black.contains(other.id)) return eOR_PeerInBlack;
  if (theirs.black.contains(player.id)) return eOR_InPeerBlack;
  return isFull(own) || isFull(theirs) ? eOR_FriendListIsFull : OR_Succeed;
}

// --- Finding friends ---

// Those who are always there think about it for a while, and say yes.
struct SaysYes {
  // Here and in the other delayed acts, who is the one that acts and whom the player it falls on.
  // They hold ids and not pointers, since both are looked up again when the act is due.
  int64_t who = 0, whom = 0;
  FIELDS(who, whom)
};
// They also ask themselves.
struct AsksToBeFriend {
  int64_t who = 0, whom = 0;
  FIELDS(who, whom)
};

// Takes null for a player who was not found, so both ways of asking can pass on their search
// result unchecked.
int32_t askForFriendship(Player& player, Player* other) {
  if (!other) return eOR_UserNotFound;
  if (other == &player) return eOR_ParamErr;
  if (const int32_t refusal = hindrance(player, *other)) return refusal;
  // One of those who are always there answers later through SaysYes. Anybody else only finds the
  // request in his list, and the friendship waits for his reply.
  if (isOther(other->id))
    soon(player.realm, SaysYes{other->id, player.id}, 5, 40);
  else
    listen(*other, ChatSocketCommand::RC_InitFriendApply, other->state<Relations>().asking,
           player.id);
  return OR_Succeed;
}

int32_t askById(Player& player, ReadBuf& request) {
  return askForFriendship(player, player.realm.find(request.f_ReadLong()));
}

int32_t askByName(Player& player, ReadBuf& request) {
  const auto name = request.f_ReadObj<SC_ReturnRandRoleName>();
  if (!name || name->szRoleName.empty()) return eOR_ParamErr;
  Player* other = player.realm.findRole(name->szRoleName);
  // The name as it was typed goes first; its simplified form is tried only when nobody was found
  // under the first.
  if (!other) other = player.realm.findRole(engine::simplified(name->szRoleName));
  return askForFriendship(player, other);
}

int32_t reply(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  const bool accepts = request.f_ReadByte() != 0;
  Player* other = player.realm.find(id);
  // Only somebody who stands in the list of requests can be answered. Without this a client could
  // make friends with any id it sends.
  if (!other || !player.state<Relations>().asking.contains(id)) return eOR_UserNotFound;
  if (!accepts) {
    forget(player, ChatSocketCommand::RC_InitFriendApply, player.state<Relations>().asking, id);
    return OR_Succeed;
  }
  // A refusal leaves the request in the list, so that it can be accepted later, for instance once
  // a full list has room again.
  if (const int32_t refusal = hindrance(player, *other)) return refusal;
  befriend(player, *other);
  // Each side keeps its own set, so the friendship has to be entered twice. If both had asked each
  // other, this also clears the request on the other side.
  befriend(*other, player);
  return OR_Succeed;
}

// Somebody of about his level who is there now, and whom he does not know yet.
int64_t stranger(Player& player) {
  // A player of level 30 is shown those from level 22 to 38. The number of tries is bounded
  // because perhaps nobody fits, or he knows all who do.
  constexpr int kApart = 8, kTries = 200;  // levels
  const Relations& known = player.state<Relations>();
  std::uniform_int_distribution<int64_t> draw(kFirstOther, kLastOther);
  for (int tries = 0; tries < kTries; ++tries) {
    const int64_t drawn = draw(player.realm.random);
    // The level follows from the drawn number alone, so whoIsThere is asked only about those who
    // are near enough.
    if (std::abs(levelOfOther(drawn) - player.level()) > kApart) continue;
    // From here on the id that whoIsThere returns counts, not the number drawn, as the two need
    // not be the same.
    const int64_t id = whoIsThere(player.realm, drawn).id;
    if (!known.friends.contains(id) && !known.asking.contains(id) && !known.black.contains(id))
      return id;
  }
  // Stands for nobody; propose and beginDay both test for it.
  return 0;
}

int32_t propose(Player& player, ReadBuf& /*request*/) {
  CMsg_RTC_RecomFriend proposals;
  for (int64_t& place : proposals.recomUserId) {
    const int64_t id = stranger(player);
    // Draws are independent, so the same stranger can come up twice. Such a place is not drawn
    // again but keeps its initial value, and fewer proposals go out.
    if (id == 0 || std::ranges::find(proposals.recomUserId, id) != proposals.recomUserId.end())
      continue;
    place = id;
    introduce(player, id);
  }
  player.push(proposals);
  return OR_Succeed;
}

int32_t endFriendship(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  if (!player.state<Relations>().friends.contains(id)) return eOR_UserNotFound;
  part(player, id);
  // The player's own side has ended by now, even if the other cannot be found any more.
  if (Player* other = player.realm.find(id)) part(*other, player.id);
  return OR_Succeed;
}

int32_t blacklist(Player& player, ReadBuf& request) {
  Player* other = player.realm.find(request.f_ReadLong());
  if (!other) return eOR_UserNotFound;
  if (other == &player) return eOR_ParamErr;
  // Friendship and pending request go before the entry in the blacklist, so nobody stands in two
  // of the lists at once. Neither step needs the two to have been friends.
  part(player, other->id);
  part(*other, player.id);
  auto& relations = player.state<Relations>();
  forget(player, ChatSocketCommand::RC_InitFriendApply, relations.asking, other->id);
  listen(player, ChatSocketCommand::RC_InitBlack, relations.black, other->id);
  return OR_Succeed;
}

int32_t hearAgain(Player& player, ReadBuf& request) {
  // Lifts the ban and nothing else: a friendship that ended with it does not come back.
  forget(player, ChatSocketCommand::RC_InitBlack, player.state<Relations>().black,
         request.f_ReadLong());
  return OR_Succeed;
}

// --- Vigour ---

enum VigorFlag : uint8_t { Given = 0, Waiting = 1, Taken = 3 };

struct GivesVigor {
  int64_t who = 0, whom = 0;
  FIELDS(who, whom)
};

void tellGifts(Player& player, const std::vector<CMsg_RTC_VigorHistory>& gifts, EM_Change change) {
  player.push(gifts, about(change));
}

int32_t listGifts(Player& player, ReadBuf& /*request*/) {
  // The local name hides the function of the same name already in its own initialiser, hence the
  // namespace in front.
  const Gifts& today = server::today<Gifts>(player);
  std::vector<CMsg_RTC_VigorHistory> all;
  const auto add = [&all](const std::map<int64_t, int32_t>& gifts, VigorFlag flag) {
    for (const auto& [id, time] : gifts) all.push_back({flag, id, time});
  };
  add(today.given, Given);
  add(today.waiting, Waiting);
  add(today.taken, Taken);
  tellGifts(player, all, EM_Change::Start);
  player.push(CMsg_RTC_RelationUser{static_cast<int32_t>(today.taken.size())});
  return OR_Succeed;
}

// Once a day.
void receive(Player& player, int64_t from) {
  Gifts& today = server::today<Gifts>(player);
  const int32_t now = player.realm.clock.seconds();
  // A gift leaves waiting when it is taken, so looking there alone would let a second one from the
  // same friend in on the same day. Both maps have to be asked.
  if (today.taken.contains(from) || !today.waiting.emplace(from, now).second) return;
  tellGifts(player, {{Waiting, from, now}}, EM_Change::Gained);
}

int32_t giveVigor(Player& player, ReadBuf& request) {
  const int64_t id = request.f_ReadLong();
  Player* other = player.realm.find(id);
  if (!other || !player.state<Relations>().friends.contains(id)) return eOR_UserNotFound;
  const int32_t now = player.realm.clock.seconds();
  // Test and record in one step: emplace fails if this friend has an entry for today, and then
  // nothing is counted or sent.
  if (!today<Gifts>(player).given.emplace(id, now).second) return eOR_TimesLimit;
  tellGifts(player, {{Given, id, now}}, EM_Change::Gained);
  note(player, Deed::VigorGiven);
  // Those who are always there do not store the gift but send one back after a while, and
  // giveToPlayer then checks the friendship once more.
  if (isOther(id))
    soon(player.realm, GivesVigor{id, player.id}, 10, 90);
  else
    receive(*other, player.id);
  return OR_Succeed;
}

// One gift, or with 0 as many as can be taken today.
int32_t takeVigor(Player& player, ReadBuf& request) {
  const int64_t wanted = request.f_ReadLong();
  Gifts& today = server::today<Gifts>(player);
  std::vector<CMsg_RTC_VigorHistory> taken;
  // Walks over a copy, because the loop erases from the map itself. Gifts come in order of the
  // friends' ids: with five waiting and two more allowed today, a request of 0 takes the two with
  // the lowest ids.
  for (const auto& [id, time] : std::map(today.waiting)) {
    if (wanted != 0 && wanted != id) continue;
    if (today.taken.size() >= GameParamConst::RecvVigorMaxNum) break;
    today.waiting.erase(id);
    today.taken.emplace(id, time);
    taken.push_back({Taken, id, time});
  }
  // One answer for three cases: nothing waits, the wanted friend has sent nothing, or the limit of
  // the day is reached.
  if (taken.empty()) return eOR_TimesLimit;
  // Each gift is worth one point of vigour, so the number of gifts is the amount.
  player.give(EM_ResourceType::Money, eUserAttr_Vigor, static_cast<int32_t>(taken.size()));
  tellGifts(player, taken, EM_Change::Changed);
  player.push(CMsg_RTC_RelationUser{static_cast<int32_t>(today.taken.size())});
  return OR_Succeed;
}

// --- What the others do ---

// With the player whom it concerns, when he is still to be found.
template <class Act>
void whenFriendActs(Realm& realm, void (*happens)(Player& player, Player& other)) {
  // Time passes between soon and this call, so both are searched anew and the act lapses if either
  // is missing. The one named by whom becomes the first argument, the one named by who the second.
  whenDue<Act>(realm, [&realm, happens](const Act& act) {
    Player *player = realm.find(act.whom), *other = realm.find(act.who);
    if (player && other) happens(*player, *other);
  });
}

void acceptPlayer(Player& player, Player& other) {
  // Asked again, since either list may have filled up or a ban may have come while he thought
  // about it. Only the player's side is entered.
  if (hindrance(player, other) == OR_Succeed) befriend(player, other);
}

void askPlayer(Player& player, Player& other) {
  auto& own = player.state<Relations>();
  // hindrance does not look at existing friendship, so that is tested here.
  if (hindrance(player, other) == OR_Succeed && !own.friends.contains(other.id))
    listen(player, ChatSocketCommand::RC_InitFriendApply, own.asking, other.id);
}

void giveToPlayer(Player& player, Player& other) {
  // The friendship may have ended while the gift was on its way.
  if (player.state<Relations>().friends.contains(other.id)) receive(player, other.id);
}

// Each day two friends of three think of him by themselves, and a stranger wants to know him.
void beginDay(Player& player) {
  constexpr std::size_t kMostAsking = 5;
  // The id shifts the day on which a friend pauses. Id 7 on day 4 gives 11 % 3 = 2 and sends, on
  // day 5 it gives 0 and does not, on day 6 it gives 1 and sends again. Should this run twice in a
  // day, receive still lets in one gift from each.
  for (const int64_t id : player.state<Relations>().friends)
    if (isOther(id) && (id + player.realm.clock.day()) % 3 != 0)
      soon(player.realm, GivesVigor{id, player.id}, 20, 900);
  // Unanswered requests hold back new ones, so the list does not grow by itself beyond five.
  if (player.state<Relations>().asking.size() >= kMostAsking) return;
  if (const int64_t id = stranger(player))
    soon(player.realm, AsksToBeFriend{id, player.id}, 120, 600);
}

}  // namespace

void addFriends(Realm& realm) {
  realm.on(ChatSocketCommand::CR_InitFriend, listFriends);
  realm.on(ChatSocketCommand::CR_InitFriendApply, listAsking);
  realm.on(ChatSocketCommand::CR_InitBlack, listBlack);
  realm.on(ChatSocketCommand::CR_RecomFriend, propose);
  realm.on(ChatSocketCommand::CR_ApplyFriend, askById);
  realm.on(ChatSocketCommand::CR_ApplyFriendByName, askByName);
  realm.on(ChatSocketCommand::CR_ReplyFriend, reply);
  realm.on(ChatSocketCommand::CR_RemoveFriend, endFriendship);
  realm.on(ChatSocketCommand::CR_Black, blacklist);
  realm.on(ChatSocketCommand::CR_Disblack, hearAgain);
  realm.on(ChatSocketCommand::CR_VigorHistory, listGifts);
  realm.on(ChatSocketCommand::CR_SendVigor, giveVigor);
  realm.on(ChatSocketCommand::CR_RecvVigor, takeVigor);
  realm.onDeed([](Player& player, Deed deed, int) {
    if (deed == Deed::Login) beginDay(player);
  });
  // Each kind of delayed act is tied to its handler here, by its type. A new kind needs its own
  // line.
  whenFriendActs<SaysYes>(realm, acceptPlayer);
  whenFriendActs<AsksToBeFriend>(realm, askPlayer);
  whenFriendActs<GivesVigor>(realm, giveToPlayer);
}

}  // namespace server

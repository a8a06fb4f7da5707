// The rankings by battle power, of players and of legions, and the praise that players give.
#include "net/messages/legion.h"
#include "server/fight/side.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

// Ranks players and legions by battle power and counts the praise that players get. Nothing of a
// ranking is stored: each request collects everybody, sorts them with sortByPower, and takes
// places and pages from that list with rankOf and rowsOf. Praise received stays with the realm,
// while praise given is kept with the player for the day. Both kinds of ranking are answered with
// a page and then or before it the asker's own place.
constexpr std::size_t kRowsOfAPage = 10;
constexpr int kRows = 1, kPraises = 2;  // what a list of players is about
constexpr int kSyceeForAPraise = 5;

// These add up without end, unlike those in OwnPraises, which are counted by the day.
struct Praises {
  std::map<int64_t, int32_t> received;  // by player
  FIELDS(received)
};

struct OwnPraises {
  int32_t given = 0;
  FIELDS(given)
};

// One is a pointer here, so rankOf compares who it is and not what he is like.
template <class One>
struct Ranked {
  One one;
  int64_t power;
};

template <class One>
void sortByPower(std::vector<Ranked<One>>& all) {
  // Being stable, it leaves those of equal power in the order in which they were collected; for
  // legions that is by id.
  std::ranges::stable_sort(all, std::greater(), &Ranked<One>::power);
}

// The part of a ranking that a page shows.
template <class One>
std::span<const Ranked<One>> rowsOf(const std::vector<Ranked<One>>& all, std::size_t page) {
  const std::span rows(all);
  // Pages count from 0. Of 23 rows, page 2 starts at 20 and has 3, while page 5 is held at 23 and
  // has none, so a page too far is empty and not an error.
  const std::size_t first = std::min(page * kRowsOfAPage, rows.size());
  return rows.subspan(first, std::min(kRowsOfAPage, rows.size() - first));
}

template <class One>
int16_t rankOf(const std::vector<Ranked<One>>& all, const One& one) {
  const auto found = std::ranges::find(all, one, &Ranked<One>::one);
  // Places count from 1, which leaves 0 for whoever is not in the list.
  return static_cast<int16_t>(found == all.end() ? 0 : found - all.begin() + 1);
}

std::vector<Ranked<Player*>> rankPlayers(Realm& realm) {
  std::vector<Ranked<Player*>> all;
  for (Player* player : realm.everybody()) all.push_back({player, battlePower(*player)});
  sortByPower(all);
  return all;
}

void tellOwnPlace(Player& player, const std::vector<Ranked<Player*>>& all) {
  const Legion* legion = legionOf(player);
  const int16_t rank = rankOf(all, &player);
  player.push(
      RC_RankerUserPowerSelfNode{.iPower = battlePower(player),
                                 .iRank = rank,
                                 .iPraiseNum0 = today<OwnPraises>(player).given,
                                 .iPraiseNum1 = player.realm.state<Praises>().received[player.id],
                                 .szLegionName = legion ? legion->name : ""});
}

int32_t tellPlayers(Player& player, ReadBuf& request) {
  const std::size_t page = request.f_ReadByte();
  const std::vector<Ranked<Player*>> all = rankPlayers(player.realm);
  tellOwnPlace(player, all);
  std::vector<RC_RankerUserPowerNode> nodes;
  for (const auto& [one, power] : rowsOf(all, page)) {
    // The rows name players only by id, so each one is introduced before the list goes out.
    introduce(player, *one);
    nodes.push_back({one->id, rankOf(all, one), player.realm.state<Praises>().received[one->id]});
  }
  player.push(nodes, {.values = {kRows}, .text = {}});
  return OR_Succeed;
}

int32_t praise(Player& player, ReadBuf& request) {
  Player* praised = player.realm.find(request.f_ReadLong());
  if (!praised) return eOR_UserNotFound;
  // One praise a day, for whomever. Looking for the player comes first, so an unknown id does not
  // use it up.
  if (today<OwnPraises>(player).given > 0) return eOR_TimesLimit;
  const int32_t times = ++player.realm.state<Praises>().received[praised->id];
  ++today<OwnPraises>(player).given;
  player.give(EM_ResourceType::Money, eUserAttr_Sycee, kSyceeForAPraise);
  // A list of one row, marked as being about praise. Its rank is a plain 0, as only the new total
  // counts here.
  player.push(std::vector{RC_RankerUserPowerNode{praised->id, 0, times}},
              {.values = {kPraises}, .text = {}});
  tellOwnPlace(player, rankPlayers(player.realm));
  return OR_Succeed;
}

int32_t tellLegions(Player& player, ReadBuf& request) {
  const std::size_t page = request.f_ReadByte();
  std::vector<Ranked<const Legion*>> all;
  // The binding has to be a reference: the list keeps the address of the legion, which must be the
  // one in the map and not a copy.
  for (const auto& [id, legion] : player.realm.state<Legions>().byId)
    all.push_back({&legion, powerOf(player.realm, legion)});
  sortByPower(all);
  // This goes through all legions and not just the page, and before the rows, which hold no more
  // than id and rank.
  for (const auto& [legion, power] : all)
    player.push(RC_LegionPowerInfo{legion->id, legion->level, power, legion->icon, legion->name});
  std::vector<RC_RankerLegionPowerNode> nodes;
  for (const auto& [legion, power] : rowsOf(all, page))
    nodes.push_back({legion->id, rankOf(all, legion)});
  player.push(nodes, {}, SocketCommand::RC_RankerLegionPower);
  const Legion* own = legionOf(player);
  // Without a legion he gets an empty row. The command is named since the same type of row also
  // serves the list above.
  player.push(
      own ? RC_RankerLegionPowerNode{own->id, rankOf(all, own)} : RC_RankerLegionPowerNode{},
      SocketCommand::RC_RankerLegionPowerSelf);
  return OR_Succeed;
}

}  // namespace

void addRanks(Realm& realm) {
  realm.on(SocketCommand::CS_RankerUserPower, tellPlayers);
  realm.on(SocketCommand::CS_RankerLegionPower, tellLegions);
  realm.on(SocketCommand::CS_UserPowerPraise, praise);
}

}  // namespace server

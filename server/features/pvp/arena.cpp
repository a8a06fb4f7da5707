// The arena: one ladder for all players, on which the winner takes the place of the one he has
// beaten.
#include "server/features/pvp/arena.h"

#include <numeric>
#include <set>

#include "net/messages/arena.h"
#include "pvp/arena/arena_pool.h"
#include "server/awards.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/soon.h"
#include "server/today.h"
#include "tables/game/game_param_const.h"
#include "tables/pvp/arena_match.h"
#include "tables/pvp/arena_rank_award.h"

namespace server {

namespace {

constexpr int32_t kPlaces = 5000;
constexpr int32_t kNone = 0;  // who has not won a place yet
constexpr int kVigor = GameParamConst::ArenaVigorCost;
constexpr int kMinute = 60, kHour = 3600;

// At first everybody stands as his level has it. Kept is who has taken another one's place since.
struct Ladder {
  std::map<int32_t, int64_t> taken;  // by place
  FIELDS(taken)
};

// A player who fights there.
struct Duellist {
  int32_t place = kNone, best = kNone;
  std::map<int32_t, int64_t> rivals;  // whom he was shown, by their places
  bool mayTurnCard = false;           // he has won, and not taken his award yet
  int32_t paidUntil = 0;              // day
  FIELDS(place, best, rivals, mayTurnCard, paidUntil)
};

struct FightsToday {
  int32_t times = 0;
  FIELDS(times)
};

// One of the others wants his place.
struct Attack {
  int64_t whom = 0;
  FIELDS(whom)
};

// --- The ladder ---

const std::vector<int64_t>& firstOrder() {
  static const std::vector<int64_t> order = [] {
    std::vector<int64_t> all(kPlaces);
    std::iota(all.begin(), all.end(), kFirstOther);
    std::ranges::stable_sort(all, std::greater(), levelOfOther);
    return all;
  }();
  return order;
}
static_assert(kLastOther - kFirstOther + 1 == kPlaces);

int64_t whoIsAt(Realm& realm, int32_t place) {
  const auto& taken = realm.state<Ladder>().taken;
  const auto found = taken.find(place);
  return found == taken.end() ? firstOrder().at(place - 1) : found->second;
}

void tellStanding(Player& player) {
  const Duellist& own = player.state<Duellist>();
  player.push(CMsg_SC_Arena{.isOnRank = own.place != kNone,
                            .uRank = own.place,
                            .uiHighstRank = own.best,
                            .uTimes = today<FightsToday>(player).times});
}

// The others need not be told where they stand.
void moveTo(Realm& realm, int64_t id, int32_t place) {
  if (place != kNone) {
    auto& taken = realm.state<Ladder>().taken;
    if (firstOrder().at(place - 1) == id)
      taken.erase(place);
    else
      taken[place] = id;
  }
  if (isOther(id)) return;
  Player& player = *realm.find(id);
  player.state<Duellist>().place = place;
  tellStanding(player);
}

// The beaten one goes to where the winner has stood. A newcomer leaves him the last place, and who
// stood there has none any more.
void changePlaces(Realm& realm, int64_t winner, int32_t from, int32_t to) {
  const int64_t beaten = whoIsAt(realm, to);
  if (from == kNone && to != kPlaces) moveTo(realm, whoIsAt(realm, kPlaces), kNone);
  moveTo(realm, beaten, from != kNone ? from : to == kPlaces ? kNone : kPlaces);
  moveTo(realm, winner, to);
}

const ArenaMatchDT& bandOf(int32_t place) {
  const auto& bands = gameData().m_ArenaMatchSC.f_GetAll();
  const auto band = std::ranges::find_if(
      bands, [=](const ArenaMatchDT* one) { return one->iMin <= place && place <= one->iMax; });
  return band == bands.end() ? *bands.back() : **band;
}

// The first ten, ten above him, and two below whom he can sweep.
std::set<int32_t> placesFor(const Duellist& own) {
  constexpr int kTop = 10, kAbove = 10, kBelow = 2;
  const int32_t place = own.place == kNone ? kPlaces + 1 : own.place;
  const int32_t step = bandOf(place).iJump;
  std::set<int32_t> places;
  for (int32_t top = 1; top <= kTop; ++top) places.insert(top);
  for (int32_t i = -kAbove; i <= kBelow; ++i)
    places.insert(std::min(place + i * step, std::max(place, kPlaces)));
  places.erase(place);
  places.erase(places.begin(), places.lower_bound(1));
  places.erase(places.upper_bound(kPlaces), places.end());
  return places;
}

int32_t tellRivals(Player& player, ReadBuf& /*request*/) {
  Duellist& own = player.state<Duellist>();
  const int32_t place = own.place == kNone ? kPlaces + 1 : own.place;
  std::vector<CMsg_RTC_ArenaListNode> nodes = {{player.id, place}};
  own.rivals.clear();
  for (const int32_t rivalPlace : placesFor(own)) {
    const int64_t rival = whoIsAt(player.realm, rivalPlace);
    introduce(player, rival);
    own.rivals[rivalPlace] = rival;
    nodes.push_back({rival, rivalPlace});
  }
  player.push(nodes);
  return OR_Succeed;
}

int32_t tellFirst(Player& player, ReadBuf& /*request*/) {
  CMsg_RTC_ArenaRankList ranks{.userId = player.id};
  for (int32_t place = 0; int64_t& id : ranks.rankUserId) {
    id = whoIsAt(player.realm, ++place);
    if (id != player.id) introduce(player, id);
  }
  player.push(ranks);
  return OR_Succeed;
}

// --- Fights ---

// Whom he was shown at this place; null when somebody else stands there by now.
Player* rivalAt(Player& player, int32_t place) {
  const auto& rivals = player.state<Duellist>().rivals;
  const auto shown = rivals.find(place);
  const bool isThere = shown != rivals.end() && whoIsAt(player.realm, place) == shown->second;
  return isThere ? player.realm.find(shown->second) : nullptr;
}

void pay(Player& player, bool isWon) {
  payForFight(player, eUserAttr_Vigor, kVigor);
  player.give(EM_ResourceType::Money, eUserAttr_Fame,
              isWon ? GameParamConst::ArenaWinFame : GameParamConst::ArenaLoseFame);
  ++today<FightsToday>(player).times;
  note(player, Deed::ArenaFight);
  if (isWon) note(player, Deed::ArenaWin);
}

// The places that he has never held before; they are paid at once.
int32_t passPlaces(Player& player) {
  Duellist& own = player.state<Duellist>();
  const int32_t best = own.best == kNone ? kPlaces + 1 : own.best;
  if (own.place >= best) return 0;
  own.best = own.place;
  player.give(EM_ResourceType::Money, eUserAttr_Sycee,
              ArenaPool::f_GetRankBreakSycee(own.place, best - own.place));
  return best - own.place;
}

void planAttack(Player& player) {
  soon(player.realm, Attack{player.id}, 20 * kMinute, 3 * kHour);
}

int32_t challenge(Player& player, ReadBuf& request) {
  constexpr int kTop = 10, kClose = 20;
  const int32_t place = request.f_ReadInt();
  Duellist& own = player.state<Duellist>();
  Player* rival = rivalAt(player, place);
  if (!rival) return eOR_UserNotFound;
  if (place <= kTop && (own.place == kNone || own.place > kClose)) return eOR_LevelLimit;
  if (player.attribute(eUserAttr_Vigor) < kVigor) return eOR_ResLimit;

  const int32_t before = own.place;
  const bool isWon = fight(player, lineUp(player), lineUp(*rival)).isWon;
  pay(player, isWon);
  own.mayTurnCard = isWon;
  if (isWon && (before == kNone || place < before)) {
    changePlaces(player.realm, player.id, before, place);
    if (before == kNone) {
      own.paidUntil = player.realm.clock.day();
      planAttack(player);
    }
  }
  const int32_t passed = own.place == before ? 0 : passPlaces(player);
  tellStanding(player);
  player.push(CMsg_SC_ArenaRet{.isWin = isWon,
                               .oldRank = before,
                               .curRank = own.place,
                               .rankBreakNum = passed,
                               .szRivalName = rival->role.szRoleName});
  return OR_Succeed;
}

std::vector<AwardNode> drawCard(Player& player) {
  constexpr int kAward = 1381;  // of the award table
  return drawAward(player, kAward);
}

int32_t sweep(Player& player, ReadBuf& request) {
  const int32_t place = request.f_ReadInt();
  const std::size_t fights = request.f_ReadByte();
  CMsg_SC_ArenaSweepRet result;
  const Player* rival = rivalAt(player, place);
  if (!rival) return eOR_UserNotFound;
  if (player.state<Duellist>().place == kNone || place < player.state<Duellist>().place ||
      fights != result.nodes.size())
    return eOR_ParamErr;
  if (player.attribute(eUserAttr_Vigor) < kVigor * static_cast<int>(fights)) return eOR_ResLimit;
  for (auto& [isWin, award] : result.nodes) {
    isWin = fightUnseen(player, lineUp(player), lineUp(*rival)).isWon;
    pay(player, isWin != 0);
    if (isWin == 0) continue;
    const std::vector<AwardNode> card = drawCard(player);
    giveAwards(player, card);
    award = {static_cast<uint8_t>(card.front().type), card.front().id, card.front().num};
  }
  tellStanding(player);
  player.push(result);
  return OR_Succeed;
}

// The first of the three is his; the other two only show what else there was.
int32_t turnCard(Player& player, ReadBuf& /*request*/) {
  if (!std::exchange(player.state<Duellist>().mayTurnCard, false)) return eOR_ParamErr;
  CMsg_SC_ArenaChooseAward cards;
  for (SC_Award& award : cards.awards) {
    const std::vector<AwardNode> card = drawCard(player);
    if (&award == cards.awards.data()) giveAwards(player, card);
    award = {static_cast<uint8_t>(card.front().type), card.front().id, card.front().num};
  }
  player.push(cards);
  return OR_Succeed;
}

// --- As time passes ---

AwardList awardFor(int32_t place) {
  for (const ArenaRankAwardDT* row : gameData().m_ArenaRankAwardSC.f_GetAll())
    if (row->iMin <= place && place <= row->iMax) return readAwards(row->szAward);
  return {};
}

// Each night on the ladder is paid, also to who was away for some days.
void payForNights(Player& player) {
  constexpr int32_t kMostNights = 7;
  constexpr uint8_t kForPlace = 1;  // row of the award-centre table
  Duellist& own = player.state<Duellist>();
  if (own.place == kNone) return;
  const int32_t day = player.realm.clock.day();
  if (own.paidUntil > day + 1) own.paidUntil = day;  // his clock was days ahead, not just hours
  for (own.paidUntil = std::max(own.paidUntil, day - kMostNights); own.paidUntil < day;
       ++own.paidUntil)
    leaveInAwardCentre(player, kForPlace, {own.place, 0}, awardFor(own.place));
}

// Somebody from below wants his place.
void defend(Realm& realm, const Attack& attack) {
  constexpr int32_t kFarthest = 60;
  constexpr double kReady = 0.9;  // who attacks strikes first; this makes up for it
  Player* player = realm.find(attack.whom);
  if (!player) return;
  const int32_t place = player->state<Duellist>().place;
  if (place == kNone) return;  // until he wins one again, which plans the next attack
  const int32_t from =
      std::min(place + std::uniform_int_distribution<int32_t>(1, kFarthest)(realm.random), kPlaces);
  const int64_t attacker = whoIsAt(realm, from);
  planAttack(*player);
  if (!isOther(attacker)) return;
  Side side = lineUp(*realm.find(attacker));
  scale(side, kReady);
  if (fightUnseen(*player, side, lineUp(*player)).isWon) changePlaces(realm, attacker, from, place);
}

}  // namespace

ArenaPlaces arenaPlacesOf(Player& player) {
  const Duellist& own = player.state<Duellist>();
  return {own.place, own.best};
}

int64_t holderOf(Realm& realm, int32_t place) {
  return whoIsAt(realm, place);
}

void addArena(Realm& realm) {
  realm.on(SocketCommand::CS_ArenaList, tellRivals);
  realm.on(SocketCommand::CS_ArenaRankList, tellFirst);
  realm.on(SocketCommand::CS_ArenaChallenge, challenge);
  realm.on(SocketCommand::CS_ArenaSweep, sweep);
  realm.on(SocketCommand::CS_ArenaChooseAward, turnCard);
  realm.payWhenDue(payForNights);
  realm.onArrival(tellStanding);
  whenDue<Attack>(realm, [&realm](const Attack& attack) { defend(realm, attack); });
}

}  // namespace server

// Grabbing treasure fragments from other players, and making treasures of them.
#include <ranges>

#include "equipment/treasure_fragment_pool.h"
#include "net/messages/battle.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/fight/fight.h"
#include "server/game_data.h"

namespace server {

namespace {

using enum EM_ResourceType;

constexpr int kVigor = 2;     // that a fight costs
constexpr int kSeries = 5;    // fights of a sweep, and of a series
constexpr int kAward = 1371;  // of the award table: what a won fight brings beside the fragment

struct Grabs {
  std::array<int64_t, 6> opponents{};  // that he was offered last
  int32_t inVain = 0;                  // fights that he has won since the last fragment
  int32_t lost = 0;                    // that he has lost since the last one he has won
  FIELDS(opponents, inVain, lost)
};

bool canFight(const Player& player) {
  return player.attribute(eUserAttr_Vigor) >= kVigor;
}

// Some of those whose level is closest to his.
std::vector<Player*> drawOpponents(Player& player) {
  constexpr std::ptrdiff_t kClosest = 12;
  std::vector<Player*> others = player.realm.everybody();
  std::erase(others, &player);
  std::ranges::stable_sort(others, {}, [own = player.level()](const Player* other) {
    return std::abs(other->level() - own);
  });
  std::vector<Player*> drawn;
  std::ranges::sample(others | std::views::take(kClosest), std::back_inserter(drawn),
                      std::tuple_size_v<decltype(Grabs::opponents)>, player.realm.random);
  std::ranges::shuffle(drawn, player.realm.random);
  return drawn;
}

// An opponent's heroes. Who is much stronger has left only part of his troops with his treasures:
// three fights of four can be won. A line-up that is worth less than its force says, as a
// beginner's with one great hero, meets fewer of them after each defeat.
Side guardsOf(Player& player, const Side& own, const Player& opponent) {
  constexpr double kLeast = 0.7, kMost = 1;  // of the attacker's force
  constexpr double kAfterDefeat = 0.85;
  const double part = std::uniform_real_distribution(kLeast, kMost)(player.realm.random) *
                      std::pow(kAfterDefeat, player.state<Grabs>().lost);
  Side guards = lineUp(opponent);
  holdBack(guards, part, own);
  return guards;
}

int32_t offerOpponents(Player& player, ReadBuf& request) {
  SC_GrabTreasureInfo offer{.treasureFragID = request.f_ReadShort()};
  for (uint8_t index = 0; Player * opponent : drawOpponents(player)) {
    SC_GrabTreasureInfoNode& told = offer.grabTreasureInfoNodeInfo.at(index);
    told.index = index;
    for (const Fighter& hero : lineUp(*opponent))
      told.tempCardIDArray.at(hero.role.m_iPos) = static_cast<int16_t>(hero.role.m_iTempId);
    player.state<Grabs>().opponents.at(index++) = opponent->id;
  }
  player.push(offer);
  return OR_Succeed;
}

// The better the treasure, the rarer its fragments; but nobody wins in vain for ever, and nobody at
// all for a simple one before he has made his first.
bool findsFragment(Player& player, const TreasureFragmentsDT& fragment) {
  constexpr int kFirstQuality = 3, kPatience = 4;
  constexpr int kPercents[] = {60, 45, 30, 20, 10};
  const int percent = kPercents[std::clamp(fragment.iImportant - kFirstQuality, 0, 4)];
  int32_t& inVain = player.state<Grabs>().inVain;
  const bool isForBeginners =
      fragment.iImportant <= kFirstQuality && timesOf(player, Deed::TreasureMade) == 0;
  const bool isFound = inVain >= kPatience || isForBeginners || happens(player.realm, percent, 100);
  inVain = isFound ? 0 : inVain + 1;
  return isFound;
}

// Every fight costs vigour and is paid for; a won one brings an award, and may be the fragment.
SC_GrabTreasure pay(Player& player, const TreasureFragmentsDT& fragment,
                    const FightResult& result) {
  payForFight(player, eUserAttr_Vigor, kVigor);
  note(player, Deed::Grab);
  SC_GrabTreasure grab{.star = static_cast<int16_t>(result.stars())};
  int32_t& lost = player.state<Grabs>().lost;
  lost = result.isWon ? 0 : lost + 1;
  if (!result.isWon) return grab;
  const AwardNode award = drawAward(player, kAward).front();
  giveAwards(player, {award});
  grab.awardId = kAward;
  grab.awardNode = {static_cast<uint8_t>(award.type), award.id, award.num};
  if (findsFragment(player, fragment)) {
    player.give(TreasureFragment, fragment.iId, 1);
    grab.treaFragId = static_cast<int16_t>(fragment.iId);
  }
  return grab;
}

// A request that begins with a fragment and the index of an opponent.
Realm::Answer against(void (*answer)(Player& player, const TreasureFragmentsDT& fragment,
                                     const Player& opponent)) {
  return [answer](Player& player, ReadBuf& request) -> int32_t {
    const auto* fragment = gameData().m_TreasureFragmentsSC.f_GetSC(request.f_ReadShort());
    const auto& opponents = player.state<Grabs>().opponents;
    const std::size_t index = request.f_ReadByte();
    if (!fragment || index >= opponents.size()) return eOR_ParamErr;
    const Player* opponent = player.realm.find(opponents.at(index));
    if (!opponent) return eOR_UserNotFound;
    if (!canFight(player)) return eOR_ResLimit;
    answer(player, *fragment, *opponent);
    return OR_Succeed;
  };
}

void grab(Player& player, const TreasureFragmentsDT& fragment, const Player& opponent) {
  const Side own = lineUp(player);
  const FightResult result = fight(player, own, guardsOf(player, own, opponent));
  player.push(pay(player, fragment, result), SocketCommand::SC_GrabTreasure);
}

SC_GrabTreasure grabUnseen(Player& player, const Side& own, const TreasureFragmentsDT& fragment,
                           const Player& opponent) {
  return pay(player, fragment, fightUnseen(player, own, guardsOf(player, own, opponent)));
}

// Until he has it.
void sweep(Player& player, const TreasureFragmentsDT& fragment, const Player& opponent) {
  const Side own = lineUp(player);
  std::vector<SC_GrabTreasure> grabs;
  while (grabs.size() < kSeries && canFight(player)) {
    grabs.push_back(grabUnseen(player, own, fragment, opponent));
    if (grabs.back().treaFragId != 0) break;
  }
  player.push(grabs, {}, SocketCommand::SC_GrabTreasureSweep);
}

// --- Whole treasures ---

std::vector<const TreasureFragmentsDT*> fragmentsOf(int treasure) {
  return TreasureFragmentPool::f_GetTreasureFragmentDT(treasure);
}

// Goes from one missing fragment to the next.
int32_t grabSeries(Player& player, ReadBuf& request) {
  const auto fragments = fragmentsOf(request.f_ReadInt());
  if (fragments.empty()) return eOR_ParamErr;
  if (!canFight(player)) return eOR_ResLimit;
  const auto isMissing = [&player](const TreasureFragmentsDT* fragment) {
    const auto held = player.all<SC_TreasureFragmentInfo>();
    return std::ranges::find(held, fragment->iId, &SC_TreasureFragmentInfo::tempId) == held.end();
  };
  const std::vector<Player*> opponents = drawOpponents(player);
  const Side own = lineUp(player);
  std::vector<OneKeyFragmentInfo> grabs;
  while (grabs.size() < kSeries && canFight(player)) {
    const auto missing = std::ranges::find_if(fragments, isMissing);
    if (missing == fragments.end()) break;
    const SC_GrabTreasure grab = grabUnseen(player, own, **missing, *opponents[grabs.size()]);
    grabs.push_back(
        {grab.treaFragId, grab.awardId, grab.awardNode, static_cast<uint8_t>(grab.star)});
  }
  player.push(grabs);
  return OR_Succeed;
}

int32_t combine(Player& player, ReadBuf& request) {
  constexpr int kMostAtOnce = 999;
  const int treasure = request.f_ReadInt(), count = request.f_ReadInt();
  AwardList costs;
  for (const TreasureFragmentsDT* fragment : fragmentsOf(treasure))
    costs.emplace_back(TreasureFragment, fragment->iId, count);
  if (costs.empty() || count < 1 || count > kMostAtOnce) return eOR_ParamErr;
  if (const int32_t refusal = takeCosts(player, costs)) return refusal;
  player.give(Treasure, treasure, count);
  constexpr int kPurple = 4, kOrange = 5;
  const int quality = gameData().m_TreasureSC.f_GetSC(treasure)->iImportant;
  note(player, Deed::TreasureMade, count);
  if (quality == kPurple) note(player, Deed::PurpleTreasureMade, count);
  if (quality >= kOrange) note(player, Deed::OrangeTreasureMade, count);
  return OR_Succeed;
}

}  // namespace

void addGrabbing(Realm& realm) {
  realm.on(SocketCommand::CS_GrabTreasureInfo, offerOpponents);
  realm.on(SocketCommand::CS_GrabTreasure, against(grab));
  realm.on(SocketCommand::CS_GrabTreasureSweep, against(sweep));
  realm.on(SocketCommand::CS_GrabTreasureOneKey, grabSeries);
  realm.on(SocketCommand::CS_TreasureSynthesisOnKey, combine);
}

}  // namespace server

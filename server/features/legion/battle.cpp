// The battle of the legions: who fights whom, who defends which gate, and what it brings.
#include "server/features/legion/battle.h"

#include "legion/battle/legion_battle_rules.h"
#include "net/messages/legion.h"
#include "server/awards.h"
#include "server/features/legion/for_members.h"
#include "server/features/legion/own_legion.h"
#include "server/fight/fight.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/realm.h"

namespace server {

namespace {

namespace Rules = LegionBattleRules;
using Command = SocketCommand;

struct Defender {
  int64_t player = 0;
  uint8_t stars = 0;  // that he has lost
  FIELDS(player, stars)
};

// The city of a legion in the battle that runs, or in the last one.
struct City {
  int64_t enemy = 0;  // 0 = nobody was left to fight it
  std::array<std::vector<Defender>, Rules::kGates> gates{};
  int32_t attacks = 0;                 // of those who are always there, on the enemy's city
  std::map<int64_t, uint8_t> tries{};  // of players
  FIELDS(enemy, gates, attacks, tries)

  int stars() const {
    int sum = 0;
    for (const auto& gate : gates)
      for (const Defender& defender : gate) sum += defender.stars;
    return sum;
  }
};

struct LegionWar {
  int32_t begin = 0, end = 0;  // of that battle
  int32_t period = 0;
  bool isOver = true;  // and paid
  int32_t since = 0;   // what has begun by then was held; 0 = a new realm, which has missed none
  std::map<int64_t, City> cities;
  std::map<int64_t, int32_t> signedAt;  // by legion, for the next one
  FIELDS(begin, end, period, isOver, since, cities, signedAt)
};

bool isLargeEnough(const Legion& legion) {
  return legion.level >= Rules::kLevel && std::ssize(legion.members) >= Rules::kMembers;
}

// --- Cities ---

// The strongest one stands innermost, the weakest at the left gate: everybody finds his match.
std::array<std::vector<Defender>, Rules::kGates> guard(Realm& realm, const Legion& legion) {
  std::vector<int64_t> members = legion.members;
  const auto level = [&realm](int64_t id) {
    const Player* player = isOther(id) ? nullptr : realm.find(id);
    return player ? player->level() : int{levelOfOther(id)};
  };
  std::ranges::stable_sort(members, std::greater(), level);
  std::array<std::vector<Defender>, Rules::kGates> gates;
  std::size_t next = 0;
  for (int gate = 1; gate <= Rules::kGates; ++gate) {
    const auto count = static_cast<std::size_t>(Rules::f_GetGate(gate).defenders);
    if (gate == eLegionGate_Left) next = members.size() - count;
    for (std::size_t i = 0; i < count; ++i)
      gates[static_cast<std::size_t>(gate - 1)].push_back({members[next++]});
  }
  return gates;
}

// The one that is left over stands last. It is never one with players, who would be it each time.
void leaveOneOver(Realm& realm, std::vector<const Legion*>& all) {
  const auto isOfOthers = [&](const Legion* one) { return listenersOf(realm, *one).empty(); };
  const auto weakest = std::find_if(all.rbegin(), all.rend(), isOfOthers);
  if (weakest != all.rend()) std::rotate(weakest.base() - 1, weakest.base(), all.end());
}

// The board asks the chief or a deputy to sign up. Who is always there does so, a deputy only when
// nobody else has.
bool hasHelper(const Legion& legion) {
  return std::ranges::any_of(legion.deputies, isOther);
}

// Those who are about as strong meet, not the same ones each time.
void pairLegions(Realm& realm, LegionWar& war) {
  std::vector<const Legion*> all;
  for (const auto& [id, legion] : realm.state<Legions>().byId)
    if (isLargeEnough(legion) &&
        (isOther(legion.chief()) || war.signedAt.contains(id) || hasHelper(legion)))
      all.push_back(&legion);
  std::ranges::stable_sort(all, std::greater(),
                           [&](const Legion* legion) { return powerOf(realm, *legion); });
  if (all.size() % 2 != 0) leaveOneOver(realm, all);
  for (std::size_t i = 1; war.period % 2 == 0 && i + 2 < all.size(); i += 4)
    std::swap(all[i], all[i + 1]);
  war.cities.clear();
  for (std::size_t i = 0; i < all.size(); ++i) {
    const std::size_t enemy = i ^ 1;
    war.cities[all[i]->id] = {.enemy = enemy < all.size() ? all[enemy]->id : 0,
                              .gates = guard(realm, *all[i])};
  }
}

// --- Those who are always there fight as well ---

void attackForOther(City& city, int attack, std::mt19937& luck) {
  const int gate = attack % Rules::kGates;
  auto& defenders = city.gates[static_cast<std::size_t>(gate)];
  Defender& defender =
      defenders[static_cast<std::size_t>(attack / Rules::kGates) % defenders.size()];
  const auto stars = static_cast<uint8_t>(std::uniform_int_distribution(0, Rules::kStars)(luck));
  defender.stars = std::max(defender.stars, stars);
}

// Each attack has luck of its own: a battle goes another way than the last one, and the same way
// whenever somebody looks at it.
void letOthersAttack(LegionWar& war, int32_t now) {
  constexpr int kPace = 20 * 60;
  const int due = (std::min(now, war.end) - war.begin) / kPace;
  for (auto& [id, city] : war.cities) {
    if (city.enemy == 0) continue;
    City& target = war.cities[city.enemy];
    for (; city.attacks < due; ++city.attacks) {
      std::seed_seq seed{war.begin, static_cast<int32_t>(id), city.attacks};
      std::mt19937 luck(seed);
      attackForOther(target, city.attacks + static_cast<int>(id), luck);
    }
  }
}

// --- Its end ---

// What a legion has won lies at the gates of the other one.
int starsWonBy(const LegionWar& war, const City& city) {
  const auto enemy = war.cities.find(city.enemy);
  return enemy == war.cities.end() ? 0 : enemy->second.stars();
}

bool isAhead(const LegionWar& war, const City& city) {
  return starsWonBy(war, city) >= city.stars();
}

// Those who were members before it began.
void payMembers(Realm& realm, const LegionWar& war) {
  constexpr uint8_t kForBattles = 9;  // row of the award-centre table
  for (const auto& [id, city] : war.cities) {
    const Legion* legion = findLegion(realm, id);
    if (!legion || city.enemy == 0) continue;
    const int award = isAhead(war, city) ? Rules::kAwardForVictory : Rules::kAwardForDefeat;
    for (Player* member : listenersOf(realm, *legion)) {
      if (realm.clock.read(member->state<LegionChange>().at) >= war.begin) continue;
      leaveInAwardCentre(*member, kForBattles, {starsWonBy(war, city), 0},
                         drawnThings(*member, award));
    }
  }
}

void begin(Realm& realm, LegionWar& war, const Rules::Window& window) {
  war.begin = war.since = static_cast<int32_t>(window.begin);
  war.end = static_cast<int32_t>(window.end);
  ++war.period;
  pairLegions(realm, war);
  war.signedAt.clear();
  war.isOver = false;
}

// Until now. One that lies more than a day ahead is over as well: the clock was set back.
void goOn(Realm& realm, LegionWar& war) {
  const int32_t now = realm.clock.seconds();
  if (war.isOver) return;
  letOthersAttack(war, now);
  if (now <= war.end && now + Clock::kDay >= war.begin) return;
  payMembers(realm, war);
  war.isOver = true;
}

// As it is now. The last one that took place while nobody played is held first.
LegionWar& warOf(Realm& realm) {
  LegionWar& war = realm.state<LegionWar>();
  const int32_t now = realm.clock.seconds();
  const Rules::Window last = Rules::f_GetLastWindow(now), present = Rules::f_GetWindow(now);
  const bool isRunning = present.holds(now);
  if (war.since == 0) war.since = std::max(war.begin, static_cast<int32_t>(last.begin));
  realm.clock.read(war.since);
  goOn(realm, war);
  if (last.begin > war.since && last.begin != war.begin) {
    const auto signedAt = war.signedAt;
    if (isRunning) war.signedAt.clear();  // who comes just then has signed up for that one
    begin(realm, war, last);
    goOn(realm, war);
    if (isRunning) war.signedAt = signedAt;
  }
  if (isRunning && present.begin > war.since && present.begin != war.begin) {
    begin(realm, war, present);
    goOn(realm, war);
  }
  return war;
}

// The city of a legion that fights now; null = it does not.
City* cityOf(LegionWar& war, const Legion& legion) {
  const auto city = war.cities.find(legion.id);
  return war.isOver || city == war.cities.end() ? nullptr : &city->second;
}

// A chief who is always there signs up in good time, a deputy in the last hour.
int32_t signedUpAt(LegionWar& war, const Legion& legion, int32_t now) {
  constexpr int kHour = 3600;
  if (cityOf(war, legion)) return war.begin - kHour;
  const auto own = war.signedAt.find(legion.id);
  if (own != war.signedAt.end()) return own->second;
  if (!isLargeEnough(legion)) return 0;
  if (isOther(legion.chief())) return now;
  const auto next = static_cast<int32_t>(Rules::f_GetWindow(now).begin);
  return hasHelper(legion) && now < next && now >= next - kHour ? next - kHour : 0;
}

// --- Telling ---

using Count = std::array<CMsg_SC_LegionBattleGateNode, Rules::kGates>;

Count countOf(const City& city) {
  Count told{};
  for (std::size_t i = 0; i < told.size(); ++i) {
    told[i].memberNum = static_cast<uint8_t>(city.gates[i].size());
    for (const Defender& defender : city.gates[i])
      told[i].starNum = static_cast<uint8_t>(told[i].starNum + defender.stars);
  }
  return told;
}

std::string nameOf(Realm& realm, int64_t legion) {
  const Legion* found = findLegion(realm, legion);
  return found ? found->name : "";
}

void tellState(Player& player, const Legion& legion, LegionWar& war) {
  enum State : uint8_t { None, Fighting = 3 };
  City* city = cityOf(war, legion);
  player.push(CMsg_SC_LegionBattleInit{
      .state = city ? Fighting : None,
      .lastApplyTime = signedUpAt(war, legion, player.realm.clock.seconds()),
      .myChallengeTimes = city ? city->tries[player.id] : uint8_t{0}});
  CMsg_SC_LegionBattleInfo view;
  if (city) {
    view.enemyLegionId = city->enemy;
    view.szEnemyLegionName = nameOf(player.realm, city->enemy);
    view.isSelfNowWin = isAhead(war, *city);
    view.selfBattleInfo = countOf(*city);
    if (city->enemy != 0) view.enemyBattleInfo = countOf(war.cities[city->enemy]);
  }
  player.push(view);
}

// --- Answers ---

using Answer = int32_t (*)(Player& player, Legion& legion, LegionWar& war, ReadBuf& request);

Realm::Answer withWar(Answer answer) {
  return forMembers([answer](Player& player, Legion& legion, ReadBuf& request) {
    return answer(player, legion, warOf(player.realm), request);
  });
}

int32_t askState(Player& player, Legion& legion, LegionWar& war, ReadBuf& /*request*/) {
  tellState(player, legion, war);
  return OR_Succeed;
}

int32_t signUp(Player& player, Legion& legion, LegionWar& war, ReadBuf& /*request*/) {
  const int32_t now = player.realm.clock.seconds();
  if (!mayDo(player, EM_LegionOperateType::LegionBattleSignUp)) return eOR_LegionRankLimit;
  if (!isLargeEnough(legion)) return eOR_LegionMenNotEnough;
  if (signedUpAt(war, legion, now) != 0) return eOR_TimesLimit;
  war.signedAt[legion.id] = now;
  tellState(player, legion, war);
  return OR_Succeed;
}

int32_t askDefenders(Player& player, Legion& legion, LegionWar& war, ReadBuf& request) {
  const bool isEnemy = request.f_ReadInt() != 0;
  const int gate = request.f_ReadInt();
  City* city = cityOf(war, legion);
  if (city && isEnemy) city = city->enemy == 0 ? nullptr : &war.cities[city->enemy];
  if (!city || gate < 1 || gate > Rules::kGates) return eOR_ParamErr;
  std::vector<CMsg_SC_LegionBattleDefenceNode> told;
  for (const auto& [id, stars] : city->gates.at(static_cast<std::size_t>(gate - 1))) {
    introduce(player, id);
    told.push_back({id, stars});
  }
  player.push(told, {.values = {isEnemy, gate}, .text = {}});
  return OR_Succeed;
}

// Who wants fewer stars meets an enemy who is not all there. Nor does anybody need all his strength
// against a weaker one: so every member has a chance.
Side defence(const Player& defender, const Side& attackers, int stars) {
  constexpr double kOfHisOwn[] = {0, 0.6, 0.8, 1}, kBesideTheirs[] = {0, 0.65, 0.75, 0.85};
  Side side = lineUp(defender);
  const double evenness = forceOf(attackers) / forceOf(side);
  scale(side, std::min(kOfHisOwn[stars], kBesideTheirs[stars] * evenness));
  return side;
}

int32_t attack(Player& player, Legion& legion, LegionWar& war, ReadBuf& request) {
  const int gate = request.f_ReadInt();
  const std::size_t index = request.f_ReadByte();
  const uint8_t stars = request.f_ReadByte();
  City* city = cityOf(war, legion);
  if (!city || city->enemy == 0) return eOR_OutOfTimeRange;
  if (gate < 1 || gate > Rules::kGates || stars < 1 || stars > Rules::kStars) return eOR_ParamErr;
  auto& defenders = war.cities[city->enemy].gates.at(static_cast<std::size_t>(gate - 1));
  if (index >= defenders.size()) return eOR_ParamErr;
  if (player.realm.clock.read(player.state<LegionChange>().at) + Rules::kMembersSince >= war.begin)
    return eOR_LegionBattleInvalidMen;
  if (city->tries[player.id] >= Rules::kTries) return eOR_TimesLimit;
  Defender& defender = defenders[index];
  if (defender.stars >= stars) return eOR_LegionEnemyBusy;
  const Player* enemy = player.realm.find(defender.player);
  if (!enemy) return eOR_ParamErr;

  ++city->tries[player.id];
  const Side own = lineUp(player);
  const bool isWon = fight(player, own, defence(*enemy, own, stars)).isWon;
  const uint8_t won = isWon ? stars : 0;
  defender.stars = std::max(defender.stars, won);
  giveAwards(player, drawAward(player, Rules::f_GetAwardByStar(won)));
  player.push(CMsg_ByteNode{won}, Command::SC_LegionBattleChallengeRet);
  tellState(player, legion, war);
  return OR_Succeed;
}

int32_t askPairs(Player& player, Legion& /*legion*/, LegionWar& war, ReadBuf& /*request*/) {
  enum Result : uint8_t { Open, FirstWins, SecondWins };
  std::vector<CMsg_SC_LegionBattleTabeNode> pairs;
  for (const auto& [id, city] : war.cities) {
    if (city.enemy != 0 && city.enemy < id) continue;  // it stands there already
    const Result result = !war.isOver ? Open : isAhead(war, city) ? FirstWins : SecondWins;
    pairs.push_back({.ret = result,
                     .szEnemyLegionNameA = nameOf(player.realm, id),
                     .szEnemyLegionNameB = nameOf(player.realm, city.enemy)});
  }
  player.push(pairs, {.values = {war.period, war.begin}, .text = {}});
  return OR_Succeed;
}

}  // namespace

bool isAtWar(Realm& realm, const Legion& legion) {
  const City* city = cityOf(warOf(realm), legion);
  return city && city->enemy != 0;
}

void addLegionBattle(Realm& realm) {
  constexpr int kMinute = 60;
  realm.on(Command::CS_LegionBattleInit, withWar(askState));
  realm.on(Command::CS_LegionBattleApply, withWar(signUp));
  realm.on(Command::CS_LegionBattleDefenceList, withWar(askDefenders));
  realm.on(Command::CS_LegionBattleChallenge, withWar(attack));
  realm.on(Command::CS_LegionBattleTable, withWar(askPairs));
  realm.onArrival([&realm](Player&) { warOf(realm); });
  realm.every(kMinute, [&realm] { warOf(realm); });  // it begins and is paid without being asked
}

}  // namespace server

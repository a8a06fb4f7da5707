// The crusade against the rebels: who has found which army, who fights it, and what that brings.
#include "server/features/challenges/rebels.h"

#include <set>

#include "challenges/rebels/rebel_rules.h"
#include "framework/util/math.h"
#include "net/messages/halves.h"
#include "playerdata/privileges.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/friends.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/today.h"
#include "tables/challenges/exploit_award.h"
#include "tables/challenges/rebel_army.h"
#include "tables/challenges/rebel_army_deploy.h"
#include "tables/challenges/rebel_army_rank_award.h"

namespace server {

namespace {

constexpr int kMinute = 60;
constexpr int kFindingPace = 15 * kMinute;    // a player finds an army no sooner after another
constexpr int kCallingPace = 40 * kMinute;    // the same for all the others together
constexpr int kFieldIsCleared = 5 * kMinute;  // after an army was beaten
constexpr int kWhole = 100;
constexpr int kUnit = 10'000;  // in which damage is told

// Whatever is kept of an army, beside what everybody hears of it.
struct Rebel {
  RebelInfo info;
  int64_t damage = 0;               // that it has taken
  std::set<int64_t> fighters = {};  // who have struck it
  int32_t struckAt = 0;             // by a friend of its finder, for the last time
  FIELDS(info, damage, fighters, struckAt)

  bool isBeaten() const { return info.hpPercent == 0; }
};

// What somebody has done today.
struct Merits {
  int32_t exploit = 0;
  int32_t maxDmg = 0;  // in one fight, in tens of thousands
  RebelRules::AwardFlags taken{};
  FIELDS(exploit, maxDmg, taken)
};

struct Rebels {
  std::map<int64_t, Rebel> armies;  // by who has found them
  std::map<int64_t, Merits> merits;
  int32_t day = 0;
  int32_t calledAt = 0;  // when one of the others has found one for the last time
  FIELDS(armies, merits, day, calledAt)
};

// A player who comes upon armies in the dungeons.
struct RebelHunter {
  int32_t foundAt = 0;  // when he found the last one, or began to look
  bool hasFound = false;
  int32_t bestBlow = 0;  // in tens of thousands
  FIELDS(foundAt, hasFound, bestBlow)
};

// --- Rankings ---

using Merit = int32_t Merits::*;

// The best first; those without any merit are in none.
std::vector<CrusadeRebelRank> rank(const Rebels& rebels, Merit merit) {
  std::vector<CrusadeRebelRank> all;
  for (const auto& [id, merits] : rebels.merits)
    if (merits.*merit > 0) all.push_back({id, merits.*merit});
  std::ranges::stable_sort(all, std::greater(), &CrusadeRebelRank::uDmg);
  return all;
}

int rankOf(const Rebels& rebels, Merit merit, int64_t player) {
  const std::vector<CrusadeRebelRank> all = rank(rebels, merit);
  const auto found = std::ranges::find(all, player, &CrusadeRebelRank::userId);
  return found == all.end() ? 0 : static_cast<int>(found - all.begin()) + 1;
}

// --- Days ---

void payForRank(Player& player, const Rebels& rebels, Merit merit) {
  constexpr uint8_t kForExploits = 4, kForDamage = 5;  // rows of the award-centre table
  const int place = rankOf(rebels, merit, player.id);
  const RebelArmyRankAwardDT* award = RebelRules::f_GetRankAwards(place).own;
  if (!award) return;
  const bool isDamage = merit == &Merits::maxDmg;
  leaveInAwardCentre(player, isDamage ? kForDamage : kForExploits, {place, 0},
                     {{EM_ResourceType::Money, eUserAttr_BattleFeat,
                       isDamage ? award->iDmgNum : award->iExploitNum}});
}

// What he has earned for his exploits, and not taken until the day was over, or he had a level with
// other awards. There it counts as taken.
void keepUntaken(Player& player, Merits& merits, int level) {
  constexpr uint8_t kUntaken = 14;  // row of the award-centre table
  AwardList untaken;
  const auto awards = RebelRules::f_GetExploitAwards(level);
  for (std::size_t place = 0; place < awards.size(); ++place) {
    const ExploitAwardDT& award = *awards[place];
    if (award.iRequirement > merits.exploit || RebelRules::f_IsTaken(merits.taken, place)) continue;
    addAward(untaken, static_cast<EM_ResourceType>(award.iAwardType), award.iAward, award.iNum);
    RebelRules::f_Take(merits.taken, place);
  }
  if (!untaken.empty()) leaveInAwardCentre(player, kUntaken, {}, untaken);
}

// The others have fought since the morning, each with more zeal on some days than on others.
void letOthersBegin(Rebels& rebels) {
  constexpr int kLeast = 6, kSorts = 11, kExploits = 30, kDamage = 80;
  constexpr int kFromDayToDay = 4;
  for (int64_t id = kFirstOther; id <= kLastKnown; ++id) {
    const int level = levelOfOther(id);
    const int zeal = kLeast + static_cast<int>((id * 7 + rebels.day * kFromDayToDay) % kSorts);
    rebels.merits[id] = {.exploit = level * zeal * kExploits,
                         .maxDmg = level * level * zeal / kDamage};
  }
}

void letFriendsFight(Realm& realm, Rebels& rebels);

Rebels& rebelsOf(Realm& realm) {
  Rebels& rebels = realm.state<Rebels>();
  const int32_t now = realm.clock.seconds();
  for (auto& [finder, rebel] : rebels.armies) {
    const auto* row = gameData().m_RebelArmyDeploySC.f_GetSC(rebel.info.uDeployId);
    realm.clock.read(rebel.info.EndTime, row ? row->iAwayTime * kMinute : 0);
    realm.clock.read(rebel.info.ShareTime);
    realm.clock.read(rebel.struckAt);
  }
  letFriendsFight(realm, rebels);
  if (isNewDay(rebels.day, realm)) {
    for (const auto& player : realm.players()) {
      payForRank(*player, rebels, &Merits::exploit);
      payForRank(*player, rebels, &Merits::maxDmg);
      keepUntaken(*player, rebels.merits[player->id], player->level());
    }
    rebels.merits.clear();
    letOthersBegin(rebels);
  }
  std::erase_if(rebels.armies, [=](const auto& army) { return army.second.info.EndTime <= now; });
  return rebels;
}

// --- Armies ---

constexpr int kOrdinary = 2;  // the lowest of their qualities, and that of the first ones

int drawQuality(Realm& realm) {
  return kOrdinary + static_cast<int>(drawByWeight(realm, {60, 30, 10}));
}

Rebel& findRebel(Player& finder, int quality) {
  constexpr int kHighestLevel = 100;
  std::vector<int> weights;
  const auto rowOf = [](std::size_t index) {
    return gameData().m_RebelArmyDeploySC.f_GetSC(static_cast<int>(index) + 1);
  };
  while (const RebelArmyDeployDT* row = rowOf(weights.size())) weights.push_back(row->iRandom);
  const RebelArmyDeployDT& row = *rowOf(drawByWeight(finder.realm, weights));
  Rebel& rebel = rebelsOf(finder.realm).armies[finder.id];
  rebel = {.info = {.discovererId = finder.id,
                    .uDeployId = row.iId,
                    .uRebelLv = std::min(finder.level(), kHighestLevel),
                    .color = static_cast<uint8_t>(quality),
                    .hpPercent = kWhole,
                    .EndTime = finder.realm.clock.seconds() + row.iAwayTime * kMinute}};
  return rebel;
}

int64_t fullHp(const Rebel& rebel) {
  return RebelRules::f_GetHp(rebel.info.color, rebel.info.uRebelLv);
}

// Those who have found it or helped to beat it have something in the award centre.
void reward(Realm& realm, const Rebel& rebel) {
  constexpr uint8_t kFound = 2, kBeaten = 3;  // rows of the award-centre table
  const auto& [finder, deployment, level, color, hp, end, share] = rebel.info;
  const AwardList feats = {{EM_ResourceType::Money, eUserAttr_BattleFeat, level * color}};
  for (const auto& player : realm.players()) {
    if (rebel.fighters.contains(player->id)) note(*player, Deed::RebelBeaten);
    if (player->id == finder)
      leaveInAwardCentre(*player, kFound, {deployment, color}, feats);
    else if (rebel.fighters.contains(player->id))
      leaveInAwardCentre(*player, kBeaten, f_Long2TwoInt(finder), feats);
  }
}

// What a blow brings to who has struck it.
SC_RebelArmyFinish strike(Realm& realm, Rebel& rebel, int64_t fighter, int64_t damage) {
  constexpr int kExploits = 40, kFeats = 8;
  const int64_t full = fullHp(rebel);
  damage = std::min(damage, full - rebel.damage);
  rebel.damage += damage;
  rebel.fighters.insert(fighter);
  rebel.info.hpPercent = static_cast<int32_t>((full - rebel.damage) * kWhole / full);
  if (rebel.damage < full) rebel.info.hpPercent = std::max(rebel.info.hpPercent, 1);

  Merits& merits = realm.state<Rebels>().merits[fighter];
  const auto exploit = static_cast<int32_t>(damage * rebel.info.uRebelLv * (rebel.info.color - 1) *
                                            kExploits / full);
  const int32_t dmg = ccMath::f_ToInt(damage / kUnit);
  merits.exploit += exploit;
  merits.maxDmg = std::max(merits.maxDmg, dmg);
  if (!isOther(fighter)) {
    Player& player = *realm.find(fighter);
    int32_t& best = player.state<RebelHunter>().bestBlow;
    best = std::max(best, dmg);
    note(player, Deed::RebelExploit, exploit);
  }
  if (rebel.isBeaten()) {
    rebel.info.EndTime = std::min(rebel.info.EndTime, realm.clock.seconds() + kFieldIsCleared);
    reward(realm, rebel);
  }
  return {rebel.isBeaten(), static_cast<uint32_t>(dmg), static_cast<uint32_t>(exploit),
          exploit / kFeats};
}

// --- The others ---

// Of those who are always there the closest by level: a friend where one is close enough.
Player& neighbourOf(Player& player) {
  constexpr int kClose = 10;
  const auto distance = [&](Player* one) { return std::abs(one->level() - player.level()); };
  std::vector<Player*> near = actingFriendsOf(player);
  std::erase_if(near, [&](Player* one) { return distance(one) > kClose; });
  if (near.empty()) near = player.realm.everybody();
  std::erase_if(near, [](Player* one) { return !isOther(one->id); });
  return **std::ranges::min_element(near, {}, distance);
}

// Now and then one of them has found an army, and asks for help. One that still fights another army
// finds none.
void letOthersFind(Player& player) {
  Realm& realm = player.realm;
  Rebels& rebels = rebelsOf(realm);
  const int32_t now = realm.clock.seconds();
  if (now < realm.clock.read(rebels.calledAt) + kCallingPace) return;
  Player& finder = neighbourOf(player);
  const auto before = rebels.armies.find(finder.id);
  if (before != rebels.armies.end() && !before->second.isBeaten()) return;
  const bool isFirst = std::exchange(rebels.calledAt, now) == 0;
  findRebel(finder, isFirst ? kOrdinary : drawQuality(realm)).info.ShareTime = now;
}

// Each minute one of them strikes the army that a friend has shared, whether anybody plays or not:
// what is due from before is made up for.
void letFriendsFight(Realm& realm, Rebels& rebels) {
  constexpr int kPercent = 4;
  for (auto& [finder, rebel] : rebels.armies) {
    if (rebel.info.ShareTime == 0 || rebel.isBeaten()) continue;
    const std::vector<Player*> friends = actingFriendsOf(*realm.find(finder));
    const int32_t until = std::min(realm.clock.seconds(), rebel.info.EndTime);
    int32_t& at = rebel.struckAt = std::max(rebel.struckAt, rebel.info.ShareTime);
    while (!friends.empty() && !rebel.isBeaten() && at + kMinute <= until) {
      at += kMinute;
      const Player& fighter = *friends[static_cast<std::size_t>(at / kMinute) % friends.size()];
      strike(realm, rebel, fighter.id, fullHp(rebel) * kPercent / kWhole);
    }
  }
}

// --- Answers ---

void tellState(Player& player) {
  Rebels& rebels = rebelsOf(player.realm);
  const Merits& merits = rebels.merits[player.id];
  const auto own = rebels.armies.find(player.id);
  const auto rank = [&](Merit merit) {
    return static_cast<uint8_t>(rankOf(rebels, merit, player.id));
  };
  player.push(
      SC_CrusadeRebelInit{.isShare = own != rebels.armies.end() && own->second.info.ShareTime != 0,
                          .uExploit = merits.exploit,
                          .maxDmg = merits.maxDmg,
                          .rankExploit = rank(&Merits::exploit),
                          .rankDmg = rank(&Merits::maxDmg),
                          .uAwardFlag = merits.taken});
}

int32_t askState(Player& player, ReadBuf& /*request*/) {
  tellState(player);
  return OR_Succeed;
}

void changeAwards(Player& player, int levelBefore) {
  if (RebelRules::f_GetExploitAwards(levelBefore) == RebelRules::f_GetExploitAwards(player.level()))
    return;
  keepUntaken(player, rebelsOf(player.realm).merits[player.id], levelBefore);
  tellState(player);
}

int32_t tellRebels(Player& player, ReadBuf& /*request*/) {
  letOthersFind(player);
  std::vector<RebelInfo> seen;
  for (const auto& [finder, rebel] : rebelsOf(player.realm).armies) {
    if (finder != player.id && rebel.info.ShareTime == 0) continue;
    if (finder != player.id) introduce(player, finder);
    seen.push_back(rebel.info);
  }
  player.push(seen, {}, ChatSocketCommand::RC_CrusadeRebelList);
  return OR_Succeed;
}

Realm::Answer tellRank(Merit merit, SocketCommand command) {
  return [=](Player& player, ReadBuf& /*request*/) {
    SC_CrusadeRebelDmgRank best{.userid = player.id};
    for (auto* place = best.Info.data();
         const CrusadeRebelRank& one : rank(rebelsOf(player.realm), merit)) {
      if (place == best.Info.data() + best.Info.size()) break;
      introduce(player, one.userId);
      *place++ = one;
    }
    player.push(best, command);
    return OR_Succeed;
  };
}

// What is left of them.
Side sideOf(const Rebel& rebel) {
  using Role = EM_RoleProperty;
  const RebelInfo& info = rebel.info;
  const RebelArmyDT& row = *RebelRules::f_GetFighter(info.color, info.uRebelLv);
  const int64_t full = fullHp(rebel);
  RoleProperty property;
  property.f_AddHp(std::max<int64_t>(row.lHp * (full - rebel.damage) / full, 1));
  property.f_AddProperty(Role::Atk, row.iAtk);
  property.f_AddProperty(Role::Def, row.iPhyDef);
  property.f_AddProperty(Role::MDef, row.iMagDef);
  Side side;
  const std::string_view heroes =
      gameData().m_RebelArmyDeploySC.f_GetSC(info.uDeployId)->szMonsterId;
  for (int place = 0; const int card : ccMath::f_String2ArrayInt(heroes, ";"))
    side.push_back(hero(card, place++, property));
  return side;
}

// Going all out doubles what each hero strikes with.
void goAllOut(Side& side) {
  for (Fighter& fighter : side)
    fighter.property.f_AddProperty(EM_RoleProperty::Atk,
                                   fighter.property.f_GetProperty(EM_RoleProperty::Atk));
}

int32_t attack(Player& player, ReadBuf& request) {
  if (request.f_ReadLong() != player.id) return eOR_ParamErr;
  auto& armies = rebelsOf(player.realm).armies;
  const auto found = armies.find(request.f_ReadLong());
  const bool isAllOut = request.f_ReadByte() != 0;
  if (found == armies.end() || found->second.isBeaten()) return eOR_OutOfTimeRange;
  Rebel& rebel = found->second;
  if (found->first != player.id && rebel.info.ShareTime == 0) return eOR_ParamErr;
  const int cost = RebelRules::f_GetCost(isAllOut, player.realm.clock.seconds());
  if (const int32_t refusal =
          takeCosts(player, {{EM_ResourceType::Money, eUserAttr_CrusadeToken, cost}}))
    return refusal;

  Side own = lineUp(player);
  if (isAllOut) goAllOut(own);
  const FightResult result = fight(player, own, sideOf(rebel));
  const int64_t damage = result.isWon ? fullHp(rebel) : result.damage;
  const SC_RebelArmyFinish finish = strike(player.realm, rebel, player.id, damage);
  player.give(EM_ResourceType::Money, eUserAttr_BattleFeat, finish.uBattleFeat);
  player.push(finish);
  return OR_Succeed;
}

int32_t takeAwards(Player& player, ReadBuf& request) {
  const std::size_t chosen = request.f_ReadByte();  // from 1; 0 = all
  Merits& merits = rebelsOf(player.realm).merits[player.id];
  const auto awards = RebelRules::f_GetExploitAwards(player.level());
  bool isTaken = false;
  for (std::size_t place = 0; place < awards.size(); ++place) {
    const ExploitAwardDT& award = *awards[place];
    if ((chosen != 0 && chosen != place + 1) || award.iRequirement > merits.exploit ||
        RebelRules::f_IsTaken(merits.taken, place))
      continue;
    player.give(static_cast<EM_ResourceType>(award.iAwardType), award.iAward, award.iNum);
    RebelRules::f_Take(merits.taken, place);
    isTaken = true;
  }
  return isTaken ? askState(player, request) : eOR_ParamErr;
}

int32_t share(Player& player, ReadBuf& request) {
  auto& armies = rebelsOf(player.realm).armies;
  const auto own = armies.find(player.id);
  if (own == armies.end() || own->second.info.ShareTime != 0) return eOR_ParamErr;
  own->second.info.ShareTime = player.realm.clock.seconds();
  return askState(player, request);
}

}  // namespace

void lookForRebels(Player& player) {
  if (player.level() < f_GetSysOpenLevel(EM_NeedLevel::RebelArmyLevel)) return;
  const int32_t now = player.realm.clock.seconds();
  auto& [foundAt, hasFound, bestBlow] = player.state<RebelHunter>();
  if (foundAt == 0) foundAt = now;
  if (now < player.realm.clock.read(foundAt) + kFindingPace ||
      rebelsOf(player.realm).armies.contains(player.id))
    return;
  foundAt = now;
  const int quality = std::exchange(hasFound, true) ? drawQuality(player.realm) : kOrdinary;
  player.push(findRebel(player, quality).info, SocketCommand::SC_CrusadeRebelTrigger);
}

int bestBlowOf(Player& player) {
  return player.state<RebelHunter>().bestBlow;
}

void addRebels(Realm& realm) {
  constexpr int kFirstTokens = 10;
  realm.onNewPlayer([](Player& player) { player.attribute(eUserAttr_CrusadeToken, kFirstTokens); });
  realm.on(SocketCommand::CS_CrusadeRebelInit, askState);
  realm.on(ChatSocketCommand::CR_CrusadeRebelList, tellRebels);
  realm.on(ChatSocketCommand::CR_CrusadeRebel, attack);
  realm.on(SocketCommand::CS_CrusadeRebelExploitAward, takeAwards);
  realm.on(SocketCommand::CS_CrusadeRebelDmgRank,
           tellRank(&Merits::maxDmg, SocketCommand::SC_CrusadeRebelDmgRank));
  realm.on(SocketCommand::CS_CrusadeRebelExploitRank,
           tellRank(&Merits::exploit, SocketCommand::SC_CrusadeRebelExploitRank));
  realm.on(SocketCommand::CS_CrusadeRebelShare, share);
  realm.onDeed([](Player& player, Deed deed, int times) {
    if (deed == Deed::LevelGained) changeAwards(player, player.level() - times);
  });
  realm.every(kMinute, [&realm] {
    if (!realm.state<Rebels>().armies.empty()) rebelsOf(realm);
  });
}

}  // namespace server

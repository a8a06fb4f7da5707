// The battle between servers: fights against players of other ones, titles, and the rankings of the
// zones.
#include <ranges>

#include "net/messages/arena.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "server/awards.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/strangers.h"
#include "server/today.h"
#include "tables/game/game_param.h"
#include "tables/pvp/cross_server_battle_title.h"
#include "tables/pvp/cross_server_battle_zone.h"

namespace server {

namespace {

constexpr int kHome = 4;  // this server, on the list of all

// How far a player has come.
struct Champion {
  int32_t title = 1;
  int32_t stars = 0;
  FIELDS(title, stars)
};

struct CrossFights {
  int32_t fought = 0, bought = 0;
  int32_t streak = 0;
  int32_t lost = 0;   // in a row
  int32_t power = 0;  // that gives him his zone and his place there for the day; 0 = not yet known
  FIELDS(fought, bought, streak, lost, power)

  int32_t left() const {
    constexpr int32_t kFree = 10;
    return kFree + bought - fought;
  }
};

const CrossServerBattleZoneDT& zoneOf(int64_t power) {
  const auto& zones = gameData().m_CrossServerBattleZoneSC.f_GetAll();
  const auto zone = std::ranges::find_if(
      zones, [=](const CrossServerBattleZoneDT* one) { return power <= one->iEndPower; });
  return zone == zones.end() ? *zones.back() : **zone;
}

// Who grows stronger moves on the next day: until then all pages of a ranking agree.
int32_t powerToday(Player& player) {
  int32_t& power = today<CrossFights>(player).power;
  if (power == 0) power = battlePower(player);
  return power;
}

const CrossServerBattleZoneDT& zoneOf(Player& player) {
  return zoneOf(powerToday(player));
}

void tellState(Player& player) {
  const CrossFights& fights = today<CrossFights>(player);
  const Champion& own = player.state<Champion>();
  player.push(CMsg_SC_CrossBattleInfor{
      .iZone = static_cast<uint8_t>(zoneOf(player).iId),
      .iCrossLv = static_cast<uint8_t>(own.title),
      .iCrossIntegral = static_cast<uint8_t>(own.stars),
      .iLeftTimes = static_cast<int16_t>(fights.left()),
      .iBuyTimes = static_cast<int16_t>(fights.bought),
      .iWinningTimes = static_cast<uint8_t>(std::min(fights.streak, 255))});
}

// --- Fights ---

// So many stars lead to the next title, which is rewarded.
void winStar(Player& player) {
  constexpr uint8_t kPromoted = 11;  // row of the award-centre table
  const auto& titles = gameData().m_CrossServerBattleTitleSC;
  Champion& own = player.state<Champion>();
  const CrossServerBattleTitleDT* title = titles.f_GetSC(own.title);
  const int needed = title->iStarNum;
  own.stars = std::min(own.stars + 1, needed);
  const CrossServerBattleTitleDT* next = titles.f_GetSC(own.title + 1);
  if (own.stars < needed || !next) return;
  own = {.title = next->iId};
  leaveInAwardCentre(player, kPromoted, {next->iId, 0},
                     {{EM_ResourceType::Money, eUserAttr_CrossServerScore, title->iAwardScore}});
}

void finish(Player& player, bool isWon) {
  const CrossServerBattleZoneDT& zone = zoneOf(player);
  CrossFights& fights = today<CrossFights>(player);
  const int score = isWon ? zone.iWinAward + zone.iWinSteakAward * fights.streak : zone.iLoseAward;
  player.give(EM_ResourceType::Money, eUserAttr_CrossServerScore, score);
  ++fights.fought;
  fights.streak = isWon ? fights.streak + 1 : 0;
  fights.lost = isWon ? 0 : fights.lost + 1;
  if (isWon) winStar(player);
  note(player, Deed::CrossServerFight);
}

// Whoever is found is about as strong as the player, or weaker: who grows stronger than others of
// his level wins more. The higher his title, the better his rivals, who are also of higher levels
// after each win in a row; after each defeat in a row they have left more of their troops at home.
int32_t match(Player& player, ReadBuf& /*request*/) {
  constexpr double kWeakest = 0.75, kStrongest = 1.1, kOfATitle = 0.006;
  constexpr double kAfterWin = 1.04, kAfterDefeat = 0.85;
  constexpr int kLevelsOfAWin = 3;
  const CrossFights fights = today<CrossFights>(player);
  if (fights.left() < 1) return eOR_CrossBattleTims;
  const Stranger stranger =
      drawStranger(player.realm, player.level() + kLevelsOfAWin * fights.streak);
  Player& rival = *player.realm.find(stranger.id);
  const Side own = lineUp(player);
  Side enemies = lineUp(rival);
  const double part = std::uniform_real_distribution(kWeakest, kStrongest)(player.realm.random) +
                      (player.state<Champion>().title - 1) * kOfATitle;
  const double luck = std::pow(kAfterWin, fights.streak) * std::pow(kAfterDefeat, fights.lost);
  const double left = holdBack(enemies, part * luck, own);
  const UserView view = viewOf(rival);
  player.push(CMsg_SC_CrossBattlePlayer{.userId = stranger.id,
                                        .iServerId = stranger.server,
                                        .iTempId = view.uSex,
                                        .uFrameId = view.uFrameId,
                                        .uVipLv = view.uVipLv,
                                        .lv = static_cast<int16_t>(rival.level()),
                                        .power = static_cast<int32_t>(left * battlePower(rival)),
                                        .szRoleName = stranger.name});
  const bool isWon = fight(player, own, enemies).isWon;
  finish(player, isWon);
  tellState(player);
  player.push(CMsg_SC_CrossBattleResult{.iResult = isWon});
  return OR_Succeed;
}

int32_t buyFights(Player& player, ReadBuf& request) {
  constexpr int kParam = 60;  // row of the game parameters
  const int count = request.f_ReadByte();
  CrossFights& fights = today<CrossFights>(player);
  if (count < 1) return eOR_ParamErr;
  if (fights.bought + count > player.privilege(EM_VipPrivilege::CrossServerFights))
    return eOR_CrossBattleBuy;
  const int price = GameFormula::f_CrossServerBattleBuyTimesCost(
      gameData().m_GameParamSC.f_GetSC(kParam)->iParam3, fights.bought, count);
  if (const int32_t refusal = takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, price}}))
    return refusal;
  fights.bought += count;
  tellState(player);
  return OR_Succeed;
}

// --- Rankings ---

struct Ranked {
  int64_t power = 0;
  const Player* player = nullptr;
  Stranger shown{};
  int title = 0;
};

Ranked rankedOf(Player& player) {
  return {powerToday(player),
          &player,
          {player.id, kHome, std::string(player.role.szRoleName.view())},
          player.state<Champion>().title};
}

// A stranger has the title that somebody who fights every day has on his level.
int titleAt(int level) {
  constexpr int kFirst = 21, kLevels = 3, kTitles = 2;  // so many titles in so many levels
  const auto last = static_cast<int>(gameData().m_CrossServerBattleTitleSC.f_GetAll().size());
  return std::clamp((level - kFirst) * kTitles / kLevels, 1, last);
}

// The strongest of a zone, those of this server among them. Of all others only some are told: who
// is weaker than all of these has no place.
std::vector<Ranked> rank(Realm& realm, const CrossServerBattleZoneDT& zone) {
  constexpr int kRows = 35, kFromRowToRow = 8;
  const auto isIn = [&](int64_t power) {
    return zone.iBeginPower <= power && power <= zone.iEndPower;
  };
  const auto ids = std::views::iota(kLastKnown + 1, kLastOther + 1);
  const int64_t first = *std::ranges::partition_point(
      ids, [&](int64_t id) { return battlePower(*realm.find(id)) > zone.iEndPower; });
  std::vector<Ranked> all;
  for (int row = 0; row < kRows; ++row) {
    const int64_t id = first + row * kFromRowToRow;
    const Player* player = id <= kLastOther ? realm.find(id) : nullptr;
    const int64_t power = player ? battlePower(*player) : -1;
    if (isIn(power)) all.push_back({power, player, strangerOf(id), titleAt(player->level())});
  }
  for (const auto& player : realm.players())
    if (player->hasRole() && zoneOf(*player).iId == zone.iId) all.push_back(rankedOf(*player));
  std::ranges::stable_sort(all, std::greater(), &Ranked::power);
  const auto isStranger = [](const Ranked& one) { return one.shown.server != kHome; };
  const auto last = std::ranges::find_if(all | std::views::reverse, isStranger);
  if (last != all.rend()) all.erase(last.base(), all.end());
  return all;
}

CMsg_SC_CrossRankNode nodeOf(const Ranked& one, std::size_t place) {
  return {.uRankIdx = static_cast<int16_t>(place),
          .uRankTitle = static_cast<int16_t>(one.title),
          .uServerId = static_cast<int16_t>(one.shown.server),
          .uPower = one.power,
          .szRoleName = one.shown.name};
}

int32_t tellRanks(Player& player, ReadBuf& request) {
  constexpr std::size_t kPage = 10;
  const int zone = request.f_ReadShort();
  const std::size_t first = request.f_ReadByte() * kPage;
  const auto* row = gameData().m_CrossServerBattleZoneSC.f_GetSC(zone);
  if (!row) return eOR_ParamErr;
  const std::vector<Ranked> all = rank(player.realm, *row);
  std::vector<CMsg_SC_CrossRankNode> nodes;
  for (std::size_t i = first; i < std::min(first + kPage, all.size()); ++i)
    nodes.push_back(nodeOf(all[i], i + 1));
  player.push(nodes, {.values = {zone}, .text = {}}, SocketCommand::SC_CrossRank);
  return OR_Succeed;
}

int32_t tellOwnRank(Player& player, ReadBuf& /*request*/) {
  constexpr std::size_t kNone = 0;
  const std::vector<Ranked> all = rank(player.realm, zoneOf(player));
  const auto own = std::ranges::find(all, &player, &Ranked::player);
  player.push(nodeOf(rankedOf(player),
                     own == all.end() ? kNone : static_cast<std::size_t>(own - all.begin()) + 1),
              SocketCommand::SC_CrossRankSelf);
  return OR_Succeed;
}

}  // namespace

void addCrossServerBattle(Realm& realm) {
  realm.on(SocketCommand::CS_CrossBattleInfor, [](Player& player, ReadBuf&) {
    tellState(player);
    return OR_Succeed;
  });
  realm.on(SocketCommand::CS_CrossBattle, match);
  realm.on(SocketCommand::CS_CrossBattleBuyTims, buyFights);
  realm.on(SocketCommand::CS_CrossRank, tellRanks);
  realm.on(SocketCommand::CS_CrossRankSelf, tellOwnRank);
}

}  // namespace server

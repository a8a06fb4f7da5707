// Challenges outside the dungeons: treasures of others, the tower, patrols and the rebels.
#include <set>

#include "challenges/rebels/rebel_rules.h"
#include "challenges/tower/tower_rules.h"
#include "framework/util/math.h"
#include "month/habit.h"
#include "tables/cards/card.h"
#include "tables/challenges/exploit_award.h"
#include "tables/challenges/patrol_land.h"
#include "tables/challenges/patrol_type.h"
#include "tables/challenges/running_man_chapter.h"
#include "tables/challenges/running_man_elite.h"
#include "tables/challenges/running_man_tollgate.h"
#include "tables/equipment/treasure.h"
#include "tables/equipment/treasure_fragments.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;

// --- Treasures ---

constexpr int kGrabVigor = 2, kVigorPill = 201;
constexpr int kFirstTreasure = 5004, kLastTreasure = 5007;  // whose fragments everybody can grab

// The best of which he has a fragment; else that of which he has the fewest.
int wantedTreasure(const Bot& bot) {
  std::map<int, int> owned;
  for (int kind = kFirstTreasure; kind <= kLastTreasure; ++kind) owned[kind] = 0;
  for (const SC_TreasureInfo& one : bot.all<SC_TreasureInfo>())
    if (owned.contains(one.tempId)) owned[one.tempId] += one.Num;
  int wanted = kLastTreasure;
  for (const SC_TreasureFragmentInfo& part : bot.all<SC_TreasureFragmentInfo>())
    wanted = std::max(wanted, tables().m_TreasureFragmentsSC.f_GetSC(part.tempId)->iTreasureId);
  return wanted > kLastTreasure
             ? wanted
             : std::ranges::min_element(owned, {}, &std::pair<const int, int>::second)->first;
}

void grabTreasures(Bot& bot) {
  int16_t shown = 0;  // the part for which he sees opponents
  const int before = bot.fightsSeen();
  while (bot.fightsSeen() - before < bot.pace.patience) {
    const int wanted = wantedTreasure(bot);
    const auto held = bot.all<SC_TreasureFragmentInfo>();
    const auto& parts = tables().m_TreasureFragmentsSC.f_GetAll();
    const auto missing = std::ranges::find_if(parts, [&](const TreasureFragmentsDT* part) {
      return part->iTreasureId == wanted &&
             std::ranges::find(held, part->iId, &SC_TreasureFragmentInfo::tempId) == held.end();
    });
    if (missing == parts.end()) {
      // As he does it with those that he finds whole in his bag.
      const std::string habit = bot.diary.habit();
      bot.diary.turnTo("treasures of fragments");
      const bool isMade = bot.ask(Command::CS_TreasureSynthesisOnKey, wanted, 1);
      bot.diary.turnTo(habit);
      if (!isMade) return;
      bot.diary.tell(std::string(tables().m_TreasureSC.f_GetSC(wanted)->szName));
      continue;
    }
    if (bot.has(eUserAttr_Vigor) < kGrabVigor &&
        (bot.goods(kVigorPill) == 0 ||
         !bot.ask(Command::CS_UseItem, bot.stackOf(kVigorPill), 1, 0)))
      return;
    const auto part = static_cast<int16_t>((*missing)->iId);
    if (std::exchange(shown, part) != part) bot.look(Command::CS_GrabTreasureInfo, part);
    if (!bot.ask(bot.isOpen(GrabTreasureFiveLevel) ? Command::CS_GrabTreasureSweep
                                                   : Command::CS_GrabTreasure,
                 part, uint8_t{0}))
      return;
  }
}

// --- The tower ---

using Chapter = CMsg_SC_ChapInfoNode;

// The chapter in which he fights; none when he has lost, or has passed all.
std::optional<Chapter> towerChapter(Bot& bot) {
  const auto run = bot.told<Chapter>();
  if (run.empty()) return Chapter{.uChapId = 1};
  const Chapter& last = run.back();
  if (std::ranges::any_of(last.iRet, [](int8_t stars) { return stars < 0; })) return {};
  if (last.iRet.back() == 0) return last;
  const auto id = static_cast<int16_t>(last.uChapId);
  if (last.uBoxTimes == 0) bot.ask(Command::CS_RunningManChapBox, id);
  const auto tower = bot.toldOne<CMsg_SC_RunningMan>();
  const int affordable = (tower.uStars - tower.uesdStars) / TowerRules::f_GetBuffCost(1);
  if (last.uBuffIdx == 0)
    bot.ask(Command::CS_RunningManBuff, id, static_cast<uint8_t>(std::clamp(affordable, 1, 3)));
  const auto next = static_cast<uint16_t>(last.uChapId + 1);
  if (!tables().m_RunningManChapterSC.f_GetSC(next)) return {};
  return Chapter{.uChapId = next};
}

// How many stars he goes for: the closer the fight, the fewer.
uint8_t gradeFor(double odds) {
  constexpr double kSafe = 2, kFair = 1.3;
  return odds > kSafe ? 3 : odds > kFair ? 2 : 1;
}

void climbTower(Bot& bot) {
  bot.look(Command::CS_RunningManInit);
  if (!towerChapter(bot) && bot.toldOne<CMsg_SC_RunningMan>().resetTimes <
                                bot.player().privilege(EM_VipPrivilege::TowerResets))
    bot.ask(Command::CS_RunningManReset);
  if (bot.told<Chapter>().empty() && bot.toldOne<CMsg_SC_RunningMan>().his3StarsChap > 0)
    bot.ask(Command::CS_RunningManSweep);
  while (const auto chapter = towerChapter(bot)) {
    const auto passed =
        std::ranges::count_if(chapter->iRet, [](int8_t stars) { return stars > 0; });
    const RunningManChapterDT& row = *tables().m_RunningManChapterSC.f_GetSC(chapter->uChapId);
    const int id = ccMath::f_String2ArrayInt(row.szTollgateIds, ";").at(passed);
    const double odds = bot.odds(server::monstersOf(*tables().m_RunningManTollgateSC.f_GetSC(id)));
    if (!bot.ask(Command::CS_RunningManChallenge, static_cast<int16_t>(chapter->uChapId),
                 static_cast<uint8_t>(passed + 1), gradeFor(odds)))
      return;
  }
  bot.diary.tell("tower chapter " + std::to_string(bot.toldOne<CMsg_SC_RunningMan>().hisChap));
}

void fightTowerElite(Bot& bot) {
  const auto tower = [&] { return bot.toldOne<CMsg_SC_RunningMan>(); };
  while (tower().eliteTimes < TowerRules::kFreeEliteFights) {
    int stage = std::min<int>(tower().hisChap, tower().eliteFirstProg + 1);
    const auto name = [&] { return "tower elite " + std::to_string(stage); };
    while (stage > 0 && (!tables().m_RunningManEliteSC.f_GetSC(stage) || !bot.dares(name())))
      --stage;
    if (stage == 0 || !bot.ask(Command::CS_RunningManElite, static_cast<int16_t>(stage))) return;
    bot.remember(name(), bot.toldOne<CMsg_SC_RunningManEliteRet>().isWin != 0);
  }
}

// --- Patrols ---

std::map<int, CMsg_SC_PatrolInitNode> landsOf(Bot& bot) {
  std::map<int, CMsg_SC_PatrolInitNode> lands;
  if (bot.look(Command::CS_PatrolInit, int64_t{0}))
    for (const auto& land : bot.told<CMsg_SC_PatrolInitNode>()) lands[land.landId] = land;
  return lands;
}

void conquerLands(Bot& bot) {
  const auto own = landsOf(bot);
  for (const PatrolLandDT* land : tables().m_PatrolLandSC.f_GetAll()) {
    if (own.contains(land->iId)) continue;
    const std::string name = "land " + std::to_string(land->iId);
    if (!bot.dares(name) || !bot.ask(Command::CS_PatrolChallenge, land->iId)) return;
    const bool isWon = bot.toldOne<CMsg_SC_PatrolChallengeRet>().isWin != 0;
    bot.remember(name, isWon);
    if (!isWon) return;
    bot.diary.tell(name);
  }
}

// A hero for each land: the best whose fragments can be of use.
void patrol(Bot& bot) {
  enum Length { kShort = 11, kNight = 13 };
  constexpr int kEvening = 18;
  for (const auto& [id, land] : landsOf(bot))
    if (land.isAward) bot.ask(Command::CS_PatrolAward, id);
  const auto lands = landsOf(bot);
  std::set<int> away;
  for (const auto& [id, land] : lands) away.insert(land.cardId);
  const int hour = ccMath::f_GetSecondOfDayByTime(bot.now()) / 3600;
  for (const auto& [id, land] : lands) {
    if (land.cardId != 0) continue;
    int hero = 0, quality = 0;
    for (const SC_CardInit& card : bot.all<SC_CardInit>()) {
      const CardDT& row = *tables().m_CardSC.f_GetSC(card.tempId);
      if (row.iCardType != CardDT::kLeader && row.iImportant > quality && !away.contains(row.iId))
        hero = row.iId, quality = row.iImportant;
    }
    const int length = hour < kEvening ? kShort : kNight;
    const PatrolTypeDT& type = *tables().m_PatrolTypeSC.f_GetSC(length);
    if (hero == 0 || !bot.canPay({moneyOf(type.iCoinId, type.iCoinNum)}) ||
        !bot.ask(Command::CS_PatrolBegin, id, hero, length))
      return;
    away.insert(hero);
  }
}

// --- The rebels ---

void fightRebels(Bot& bot) {
  constexpr int kTokens = 202;
  bot.look(Command::CS_CrusadeRebelInit);
  while (bot.has(eUserAttr_CrusadeToken) > 0 ||
         (bot.goods(kTokens) > 0 && bot.ask(Command::CS_UseItem, bot.stackOf(kTokens), 1, 0))) {
    bot.look(ChatSocketCommand::CR_CrusadeRebelList);
    const auto armies = bot.told<RebelInfo>(ChatSocketCommand::RC_CrusadeRebelList);
    const auto army =
        std::ranges::find_if(armies, [](const RebelInfo& one) { return one.hpPercent > 0; });
    if (army == armies.end()) break;
    if (army->discovererId == bot.player().id && army->ShareTime == 0)
      bot.ask(Command::CS_CrusadeRebelShare);
    if (!bot.ask(ChatSocketCommand::CR_CrusadeRebel, bot.player().id, army->discovererId,
                 uint8_t{0}))
      break;
  }
}

void takeExploitAwards(Bot& bot) {
  bot.look(Command::CS_CrusadeRebelInit);
  const auto [isShare, exploit, dmg, rank, dmgRank, taken] = bot.toldOne<SC_CrusadeRebelInit>();
  const auto awards = RebelRules::f_GetExploitAwards(bot.level());
  for (std::size_t place = 0; place < awards.size(); ++place)
    if (awards[place]->iRequirement <= exploit && !RebelRules::f_IsTaken(taken, place))
      return void(bot.ask(Command::CS_CrusadeRebelExploitAward, uint8_t{0}));
}

}  // namespace

Habits challengeHabits() {
  return {{"tower", RunningManLvel, climbTower},
          {"tower elite", RunningManLvel, fightTowerElite},
          {"lands", PatrolLevel, conquerLands},
          {"patrols", PatrolLevel, patrol},
          {"rebels", RebelArmyLevel, fightRebels},
          {"exploits", RebelArmyLevel, takeExploitAwards},
          {"grabbing treasures", GrabTreasureLevel, grabTreasures}};
}

}  // namespace month

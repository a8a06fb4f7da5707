// The tower: runs up its chapters, the buffs and chests behind them, sweeps, elite stages, and the
// ranking of all climbers.
#include "server/features/challenges/tower.h"

#include <numeric>

#include "challenges/tower/running_man_pool.h"
#include "challenges/tower/tower_rules.h"
#include "framework/util/math.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/properties/role_property_tools.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/today.h"
#include "tables/challenges/running_man_buff.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Chapter = CMsg_SC_ChapInfoNode;

// The sum of stars in a chapter whose stages were each won at the highest grade; win() compares
// with it to see how far sweeps may go.
constexpr int kFullChapter = TowerRules::kStages * TowerRules::kGrades;

// Kinds of conditions.
enum PassType { AllFell = 1, InTurns, HpAbove, FallenAtMost };

// An entry of a chapter's iRet is 0 while the stage has not been fought, the grade from 1 up once
// it is won, and that grade negated once it is lost. Stages are fought in order and chapters are
// appended one at a time, so the run's position follows from this data and is stored nowhere else.
struct Tower {
  int32_t day = 0;  // whose resets and elite fights are counted
  CMsg_SC_RunningMan state;
  std::vector<Chapter> chapters;  // of the run, from the first; the player fights in the last one
  FIELDS(day, state, chapters)
};

// Clears the counters of the day on the first access of a new day, so read them through here. The
// run itself, its stars and the best results go on over midnight.
Tower& towerOf(Player& player) {
  Tower& tower = player.state<Tower>();
  if (isNewDay(tower.day, player))
    tower.state.resetTimes = tower.state.eliteTimes = tower.state.eliteBuyTimes = 0;
  return tower;
}

// Lost stages (negative) and open ones (0) do not count. As stages are won in order, the result is
// also the index, from 0, of the next one: with stars 3, 2, 0 it is 2.
int passedStages(const Chapter& chapter) {
  return static_cast<int>(
      std::ranges::count_if(chapter.iRet, [](int8_t stars) { return stars > 0; }));
}
bool isPassed(const Chapter& chapter) {
  return passedStages(chapter) == TowerRules::kStages;
}
// A lost stage would lower the sum, so callers use this for passed chapters.
int starsOf(const Chapter& chapter) {
  return std::accumulate(chapter.iRet.begin(), chapter.iRet.end(), 0);
}

// The index counts from 0, while requests count stages from 1. An index beyond the chapter's list
// throws, and the chapter must have a row in the table.
const RunningManTollgateDT& stageOf(const Chapter& chapter, int index) {
  const RunningManChapterDT& row = *gameData().m_RunningManChapterSC.f_GetSC(chapter.uChapId);
  return *gameData().m_RunningManTollgateSC.f_GetSC(
      ccMath::f_String2ArrayInt(row.szTollgateIds, ";").at(index));
}

// The chapter in which the player fights; null when he has lost, when something behind the last one
// is still to be chosen, or when all are passed.
Chapter* currentOf(Tower& tower) {
  // A new player or a reset leaves the list empty, and the first chapter is added when it is first
  // asked for.
  if (tower.chapters.empty()) return &tower.chapters.emplace_back(Chapter{.uChapId = 1});
  const Chapter& last = tower.chapters.back();
  // One lost stage ends the run. Nothing but a reset, which drops the chapters, removes the
  // negative entry.
  if (std::ranges::any_of(last.iRet, [](int8_t stars) { return stars < 0; })) return nullptr;
  if (!isPassed(last)) return &tower.chapters.back();
  const auto next = static_cast<uint16_t>(last.uChapId + 1);
  // The next chapter waits for the choice of a buff, but not for the chest, which can still be
  // taken later in the run.
  if (last.uBuffIdx == 0 || !gameData().m_RunningManChapterSC.f_GetSC(next)) return nullptr;
  // Adding may move the whole vector, so pointers and references to chapters from before this call
  // must not be used after it.
  return &tower.chapters.emplace_back(Chapter{.uChapId = next});
}

// One that has been passed.
Chapter* passedOf(Tower& tower, int id) {
  const auto chapter = std::ranges::find(tower.chapters, id, &Chapter::uChapId);
  return chapter != tower.chapters.end() && isPassed(*chapter) ? &*chapter : nullptr;
}

// Sends the whole state and run. It returns success so that handlers can end with it.
int32_t tell(Player& player) {
  player.push(towerOf(player).state);
  player.push(towerOf(player).chapters);
  return OR_Succeed;
}

// --- Wins ---

std::array<uint8_t, 3> drawBuffs(Player& player) {
  // Ids are read from 1 up to the first gap; a row behind a gap would not be offered.
  std::vector<const RunningManBuffDT*> all;
  for (int id = 1; const auto* buff = gameData().m_RunningManBuffSC.f_GetSC(id); ++id)
    all.push_back(buff);
  // A place for which no row is drawn stays 0. Ids are stored in one byte each, so those in the
  // table must fit.
  std::array<uint8_t, 3> offers{};
  for (auto* offer = offers.data();
       const RunningManBuffDT* buff :
       drawRows(player.realm, std::move(all), offers.size(), &RunningManBuffDT::iWeight))
    *offer++ = static_cast<uint8_t>(buff->iId);
  return offers;
}

// The weights add up to 100, so they read as percentages: the first rate has 70 in 100, the last
// 3. The table of rates needs an entry for each weight.
uint16_t drawRate(Player& player) {
  return static_cast<uint16_t>(
      TowerRules::kCritRates[drawByWeight(player.realm, {70, 12, 10, 5, 3})]);
}

// Pays for a won stage, and tells by how much more than usual.
CMsg_SC_RunningManSweepRetNode win(Player& player, Chapter& chapter, int index, int stars) {
  CMsg_SC_RunningMan& state = towerOf(player).state;
  // Must come before isPassed() below, which would otherwise miss the stage just won.
  chapter.iRet.at(index) = static_cast<int8_t>(stars);
  state.uStars = static_cast<uint16_t>(state.uStars + stars);
  // The best result is kept apart from the stars of the run, which a reset sets to 0.
  state.hisStars = std::max(state.hisStars, state.uStars);
  // True once per chapter and run, on the win of its last stage, so the offers are not drawn
  // again.
  if (isPassed(chapter)) {
    chapter.uBuff = drawBuffs(player);
    state.hisChap = std::max(state.hisChap, chapter.uChapId);
    // This is the limit for sweep(). It holds the highest full chapter, whether or not those
    // before it were full.
    if (starsOf(chapter) == kFullChapter)
      state.his3StarsChap = std::max(state.his3StarsChap, chapter.uChapId);
  }
  note(player, Deed::TowerStage);
  // Two separate draws, so money may be raised while prestige is not. The same rates go back to
  // the caller for the client.
  const CMsg_SC_RunningManSweepRetNode rates{drawRate(player), drawRate(player)};
  const TowerRules::Grade pay = TowerRules::f_GetGrade(stageOf(chapter, index), stars);
  player.give(Money, eUserAttr_Money, TowerRules::f_GetPay(pay.money, rates.uAwardMoneyRate));
  player.give(Money, eUserAttr_Prestige, TowerRules::f_GetPay(pay.prestige, rates.uAwardPrestRate));
  return rates;
}

// Does not check whether the chest was taken: takeBox() does so, and sweep() comes here with a
// chapter it has just completed, whose chest is still closed.
void openBox(Player& player, Chapter& chapter) {
  chapter.uBoxTimes = 1;
  const RunningManChapterDT& row = *gameData().m_RunningManChapterSC.f_GetSC(chapter.uChapId);
  giveAwards(player, drawAward(player, TowerRules::f_GetBoxAward(row, starsOf(chapter))));
}

// Stars are spent by raising uesdStars, so uStars and the ranking keep their value. With 9 won and
// 6 spent, a cost of 3 is accepted and one of 4 refused, without any change. The caller checks the
// place, which counts from 1, and that nothing was chosen before.
bool choose(CMsg_SC_RunningMan& state, Chapter& chapter, int place) {
  const int cost = TowerRules::f_GetBuffCost(place);
  if (state.uStars - state.uesdStars < cost) return false;
  state.uesdStars = static_cast<uint16_t>(state.uesdStars + cost);
  chapter.uBuffIdx = static_cast<uint8_t>(place);
  return true;
}

// --- Fights ---

// Each hero fights with what the run has brought. His own bonuses are counted in already.
void strengthen(Side& side, const Tower& tower) {
  using Role = EM_RoleProperty;
  for (Fighter& hero : side) {
    // The shares start from 0, since the hero's own are already in his values and would otherwise
    // be applied a second time below.
    for (const int share : {Role::AddAtk, Role::AddHp, Role::AddDef, Role::AddMDef})
      hero.property.f_UpdateProperty(share, 0);
    for (const Chapter& chapter : tower.chapters) {
      // The chapter being fought has no buff yet.
      if (chapter.uBuffIdx == 0) continue;
      // uBuffIdx counts from 1 and uBuff from 0: choice 2 is uBuff[1].
      const RunningManBuffDT& buff =
          *gameData().m_RunningManBuffSC.f_GetSC(chapter.uBuff.at(chapter.uBuffIdx - 1));
      hero.property.f_AddProperty(buff.iAttrId, TowerRules::f_GetBuffValue(buff, chapter.uBuffIdx));
    }
    // Applied once, after the shares of all chapters have been added up; the maximum of hit points
    // is read afterwards so that it includes them.
    RolePropertyTools::f_UpdateAddProperty(hero.property);
    hero.role.m_iMaxHp = hero.property.f_GetHp();
  }
}

// Each condition also demands a win. The limit comes from the grade that was tried; turns and
// fallen heroes may reach it, but hit points must exceed it: with a limit of 50, 50 percent fails
// and 51 passes.
bool isMet(const RunningManTollgateDT& stage, int stars, const FightResult& result) {
  const int param = TowerRules::f_GetGrade(stage, stars).param;
  switch (stage.iPassType) {
    case InTurns:
      return result.isWon && result.turns <= param;
    case HpAbove:
      return result.isWon && result.hpPercent > param;
    case FallenAtMost:
      return result.isWon && result.fallen <= param;
    default:
      return result.isWon;
  }
}

int32_t challenge(Player& player, ReadBuf& request) {
  const int chapterId = request.f_ReadShort(), idx = request.f_ReadByte(),
            stars = request.f_ReadByte();
  Tower& tower = towerOf(player);
  Chapter* chapter = currentOf(tower);
  // Just the next stage may be fought: after two passed ones idx must be 3. This also rules out
  // fighting a won stage again for more stars.
  if (!chapter || chapter->uChapId != chapterId || idx != passedStages(*chapter) + 1)
    return eOR_ParamErr;
  // A grade of 0 would leave the stage looking unfought, and the grade also selects the row for
  // condition and pay.
  if (stars < 1 || stars > TowerRules::kGrades) return eOR_ParamErr;

  const RunningManTollgateDT& stage = stageOf(*chapter, idx - 1);
  Side heroes = lineUp(player);
  strengthen(heroes, tower);
  const FightResult result = fight(player, heroes, monstersOf(stage));
  CMsg_SC_RunningManRet told{.uChap = chapter->uChapId, .idx = static_cast<uint8_t>(idx)};
  if (isMet(stage, stars, result)) {
    const CMsg_SC_RunningManSweepRetNode rates = win(player, *chapter, idx - 1, stars);
    told.uAwardMoneyRate = rates.uAwardMoneyRate;
    told.uAwardPrestRate = rates.uAwardPrestRate;
  } else {
    // A won fight that misses the condition ends up here too. The negative entry makes currentOf()
    // return null from now on.
    chapter->iRet.at(idx - 1) = static_cast<int8_t>(-stars);
  }
  told.iRet = chapter->iRet.at(idx - 1);
  tell(player);
  player.push(told);
  return OR_Succeed;
}

// --- Behind a chapter ---

int32_t takeBox(Player& player, ReadBuf& request) {
  Chapter* chapter = passedOf(towerOf(player), request.f_ReadShort());
  if (!chapter) return eOR_ParamErr;
  if (chapter->uBoxTimes > 0) return eOR_TimesLimit;
  openBox(player, *chapter);
  return tell(player);
}

int32_t takeBuff(Player& player, ReadBuf& request) {
  Tower& tower = towerOf(player);
  Chapter* chapter = passedOf(tower, request.f_ReadShort());
  const int place = request.f_ReadByte();
  // A buff is chosen once per chapter, and the place must be one of the offers. The test for null
  // comes first, as the others read the chapter.
  if (!chapter || chapter->uBuffIdx > 0 || place < 1 || place > std::ssize(chapter->uBuff))
    return eOR_ParamErr;
  return choose(tower.state, *chapter, place) ? tell(player) : int32_t{eOR_ResLimit};
}

int32_t reset(Player& player, ReadBuf& /*request*/) {
  Tower& tower = towerOf(player);
  if (tower.state.resetTimes >= player.privilege(EM_VipPrivilege::TowerResets))
    return eOR_TimesLimit;
  ++tower.state.resetTimes;
  // Both go to 0 together, as their difference is what can be spent. The best results stay, and
  // with them the reach of sweeps and elite stages.
  tower.state.uStars = tower.state.uesdStars = 0;
  tower.chapters.clear();
  note(player, Deed::TowerReset);
  return tell(player);
}

// All stars of each stage, the best buff that can be paid, and the chest.
int32_t sweep(Player& player, ReadBuf& /*request*/) {
  Tower& tower = towerOf(player);
  std::vector<CMsg_SC_RunningManSweepRetNode> stages;
  Chapter first;
  // Each round completes one chapter and chooses its buff, which lets currentOf() open the next.
  // The pointer is fetched anew because that may move the chapters.
  while (Chapter* chapter = currentOf(tower)) {
    if (chapter->uChapId > tower.state.his3StarsChap) break;
    // A copy from before the wins, since the client is told where the sweep began.
    if (stages.empty()) first = *chapter;
    // Each win raises passedStages(), which serves as the next index. Stages won earlier in a
    // half-finished chapter keep their stars.
    while (!isPassed(*chapter))
      stages.push_back(win(player, *chapter, passedStages(*chapter), TowerRules::kGrades));
    // Tries the last place first and goes down until one is paid. Nothing else ends the loop, so
    // the stars left after a chapter must cover place 1.
    for (int place = TowerRules::kGrades; chapter->uBuffIdx == 0; --place)
      choose(tower.state, *chapter, place);
    openBox(player, *chapter);
  }
  if (stages.empty()) return eOR_ParamErr;
  tell(player);
  // The list names no stages. With values 4 and 1, it begins at the second stage of chapter 4.
  player.push(stages, {.values = {first.uChapId, passedStages(first)}, .text = {}});
  return OR_Succeed;
}

// --- Elite stages ---

int32_t challengeElite(Player& player, ReadBuf& request) {
  const RunningManEliteDT* stage = gameData().m_RunningManEliteSC.f_GetSC(request.f_ReadShort());
  CMsg_SC_RunningMan& state = towerOf(player).state;
  // Elite stages open one after another, and none beyond the best chapter of the tower: with
  // chapter 7 reached and elite stage 3 won, stage 4 is the limit. Won stages may be repeated.
  if (!stage || stage->iId > std::min<int>(state.hisChap, state.eliteFirstProg + 1))
    return eOR_ParamErr;
  if (state.eliteTimes >= TowerRules::kFreeEliteFights + state.eliteBuyTimes) return eOR_TimesLimit;
  // Counted before the fight, so a defeat uses up a try as well. The buffs of the run do not help
  // here, as strengthen() is not called.
  ++state.eliteTimes;
  const FightResult result = fight(player, lineUp(player), monstersOf(*stage));
  // Must be worked out before eliteFirstProg is raised below.
  const bool isFirst = result.isWon && stage->iId > state.eliteFirstProg;
  if (isFirst) {
    state.eliteFirstProg = static_cast<uint16_t>(stage->iId);
    player.give(Money, eUserAttr_Prestige, stage->iAwardFirst);
  }
  if (result.isWon) giveAwards(player, readAwardList(stage->szAward));
  player.push(state);
  player.push(CMsg_SC_RunningManEliteRet{static_cast<uint16_t>(stage->iId), result.isWon, isFirst});
  return OR_Succeed;
}

int32_t buyEliteFight(Player& player, ReadBuf& /*request*/) {
  CMsg_SC_RunningMan& state = towerOf(player).state;
  if (state.eliteBuyTimes >= player.privilege(EM_VipPrivilege::TowerEliteFights))
    return eOR_TimesLimit;
  // The price depends on how many were bought today, this one not included. It is counted after
  // payment, so a refusal changes nothing.
  const int price = GameFormula::f_RMEliteBuyTimesCost(state.eliteBuyTimes);
  if (const int32_t refusal = takeCosts(player, {{Money, eUserAttr_Sycee, price}})) return refusal;
  ++state.eliteBuyTimes;
  player.push(state);
  return OR_Succeed;
}

// --- The ranking ---

using Climber = std::pair<Player*, uint16_t>;  // with his stars

// Built anew on each call. Players without stars are left out, and equal ones keep the order in
// which the realm lists them.
std::vector<Climber> rank(Realm& realm) {
  std::vector<Climber> all;
  for (Player* one : realm.everybody())
    if (const uint16_t stars = bestStars(*one); stars > 0) all.emplace_back(one, stars);
  std::ranges::stable_sort(all, std::greater(), &Climber::second);
  return all;
}

int32_t tellRanks(Player& player, ReadBuf& request) {
  CMsg_SC_RunningManRank page{.userId = player.id, .page = request.f_ReadInt()};
  const std::vector<Climber> all = rank(player.realm);
  // Pages count from 0. On a last page that is not full, the remaining entries stay as they were
  // initialised.
  const std::size_t first = page.page * page.info.size();
  for (std::size_t i = 0; i < page.info.size() && first + i < all.size(); ++i) {
    const auto [one, stars] = all[first + i];
    introduce(player, *one);
    page.info[i] = {one->id, stars};
  }
  player.push(page);
  return OR_Succeed;
}

}  // namespace

// Those who are always there have climbed as far as their level allows.
uint16_t bestStars(Player& player) {
  if (!isOther(player.id)) return towerOf(player).state.hisStars;
  const int levels = player.level() - f_GetSysOpenLevel(EM_NeedLevel::RunningManLvel);
  // Three stars for two levels, rounded down: 5 levels above the opening one give 7. Below it the
  // result is 0, which keeps them out of the ranking.
  return static_cast<uint16_t>(std::max(levels, 0) * 3 / 2);
}

// Places count from 1, and players with equal stars still get different ones.
int towerRankOf(Player& player) {
  const std::vector<Climber> all = rank(player.realm);
  const auto found = std::ranges::find(all, &player, &Climber::first);
  return found == all.end() ? 0 : static_cast<int>(found - all.begin()) + 1;
}

void addTower(Realm& realm) {
  realm.on(SocketCommand::CS_RunningManInit,
           [](Player& player, ReadBuf& /*request*/) { return tell(player); });
  realm.on(SocketCommand::CS_RunningManChallenge, challenge);
  realm.on(SocketCommand::CS_RunningManChapBox, takeBox);
  realm.on(SocketCommand::CS_RunningManBuff, takeBuff);
  realm.on(SocketCommand::CS_RunningManReset, reset);
  realm.on(SocketCommand::CS_RunningManSweep, sweep);
  realm.on(SocketCommand::CS_RunningManRank, tellRanks);
  realm.on(SocketCommand::CS_RunningManElite, challengeElite);
  realm.on(SocketCommand::CS_RunningManEliteTimes, buyEliteFight);
}

}  // namespace server

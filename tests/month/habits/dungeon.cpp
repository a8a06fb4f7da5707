// The dungeons: the player goes on as far as he can, and spends the rest of his energy on stages
// that he knows.
#include <ranges>

#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/dungeon_pool.h"
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "month/habit.h"
#include "tables/game/game_param_const.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_NeedLevel;
using enum EM_DungeonType;

constexpr int kEnergyPill = 200;
constexpr int kAllStars = GameParamConst::StarNumPreTollgate;

// --- Chapters ---

std::vector<DungeonPoolDT> chapters(const Bot& bot, EM_DungeonType type) {
  std::vector<DungeonPoolDT> all;
  for (const DungeonChapterDT* row : tables().m_DungeonChapterSC.f_GetAll()) {
    if (row->iChapterType != static_cast<int>(type)) continue;
    DungeonPoolDT& chapter = all.emplace_back(*row, static_cast<int>(all.size()));
    if (const auto told = bot.find<SC_DungeonChapterInfo>(row->iId)) chapter.f_UpdateInfo(*told);
  }
  return all;
}

// As the player sees it when he opens it.
void open(Bot& bot, DungeonPoolDT& chapter) {
  bot.look(Command::CS_DungeonTollgate, chapter.m_ChapterTemplate->iId);
  for (const auto& stage : bot.told<SC_DungeonTollgateInfo>())
    chapter.f_GetTollgateData(stage.uTollgateId)->f_UpdateInfo(stage);
}

// The stage that comes next; null when all are passed, or the main dungeon has to be passed first.
const DungeonTollgateDT* nextStage(const Bot& bot, EM_DungeonType type) {
  const auto isPassed = [](const DungeonPoolDT& chapter) { return chapter.isPassed(); };
  const auto all = chapters(bot, type);
  const auto next = std::ranges::find_if_not(all, isPassed);
  if (next == all.end()) return nullptr;
  if (type != Main && !isPassed(chapters(bot, Main).at(next->mIndex))) return nullptr;
  return next->mTollgateList.at(next->mTollgatePassNum).mTollgateTemplate;
}

int fightFor(Bot& bot, const DungeonTollgateDT& stage) {
  if (!bot.ask(Command::CS_DungeonChallenge, stage.iId)) return 0;
  return bot.toldOne<SC_DungeonFinishInfo>().starNum;
}

void pushOn(Bot& bot, EM_DungeonType type, int most = INT_MAX) {
  constexpr int kOften = 3;  // fights until he looks what he has won
  for (int fights = 1; fights <= most; ++fights) {
    const DungeonTollgateDT* stage = nextStage(bot, type);
    if (!stage || bot.has(eUserAttr_Energy) < stage->iEnergyCost || bot.isTimeUp()) return;
    const std::string name = "stage " + std::to_string(stage->iId);
    if (!bot.dares(name)) return;
    const bool isWon = fightFor(bot, *stage) > 0;
    bot.remember(name, isWon);
    const DungeonTollgateDT* next = nextStage(bot, type);
    const bool isChapterOver = !next || next->iId / 100 != stage->iId / 100;
    if (isChapterOver) bot.diary.tell("chapter " + std::to_string(stage->iId / 100));
    if (!isWon || isChapterOver || fights % kOften == 0) grow(bot);
  }
}

// --- Chests ---

void openChests(Bot& bot, DungeonPoolDT& chapter) {
  const int id = chapter.m_ChapterTemplate->iId;
  for (uint8_t box = 0; box < DungeonPoolDT::kStarBoxes; ++box)
    if (chapter.f_GetStarBox(box).state == EM_BoxGetState::CanGet)
      bot.ask(Command::CS_DungeonChapterBox, id, static_cast<uint8_t>(box + 1));
  int boxes = 0;  // behind the stages that he has passed
  for (const auto& stage : chapter.mTollgateList | std::views::take(chapter.mTollgatePassNum))
    boxes += stage.mTollgateTemplate->iBoxId > 0;
  if (boxes == chapter.mToBoxGetNum) return;
  open(bot, chapter);
  for (const auto& stage : chapter.mTollgateList)
    if (stage.f_GetBoxState() == EM_BoxGetState::CanGet)
      bot.ask(Command::CS_DungeonTollgateBox, stage.mTollgateTemplate->iId);
}

// --- The rest of his energy ---

// Fights for the stars that are missing, then sweeps.
void spendOn(Bot& bot, const DungeonTollgatePoolDT& stage) {
  constexpr int kAtOnce = 5;
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  const std::string name = "stars " + std::to_string(row.iId);
  int stars = stage.mStarNum, left = stage.f_GetLeftTimes();
  const auto canPay = [&] {
    return left > 0 && bot.has(eUserAttr_Energy) >= row.iEnergyCost && !bot.isTimeUp();
  };
  while (canPay() && (!bot.isOpen(SweepLevel) || stars < kAllStars)) {
    if (stars < kAllStars && !bot.dares(name)) return;
    const int won = fightFor(bot, row);
    stars = std::max(stars, won);
    left -= won > 0;
    bot.remember(name, won == kAllStars);
  }
  while (canPay()) {
    const int times = std::min({left, kAtOnce, bot.has(eUserAttr_Energy) / row.iEnergyCost});
    if (!bot.ask(Command::CS_DungeonSweep, row.iId, static_cast<uint8_t>(times))) return;
    left -= times;
  }
}

void spendEnergy(Bot& bot, EM_DungeonType type) {
  constexpr int kLeast = 10;  // of energy that is worth opening a chapter
  auto all = chapters(bot, type);
  for (DungeonPoolDT& chapter : all | std::views::reverse) {
    if (chapter.mTollgatePassNum == 0) continue;
    if (bot.has(eUserAttr_Energy) < kLeast) return;
    open(bot, chapter);
    for (const auto& stage : chapter.mTollgateList | std::views::reverse)
      if (stage.mStarNum > 0) spendOn(bot, stage);
  }
}

void fightMain(Bot& bot) {
  pushOn(bot, Main);
}
void fightElite(Bot& bot) {
  pushOn(bot, Elite);
  spendEnergy(bot, Elite);
}
void fightKnownStages(Bot& bot) {
  constexpr int kHungry = 60;
  spendEnergy(bot, Main);
  while (bot.goods(kEnergyPill) > 0 && bot.has(eUserAttr_Energy) < kHungry &&
         bot.ask(Command::CS_UseItem, bot.stackOf(kEnergyPill), 1, 0)) {
    pushOn(bot, Main);
    spendEnergy(bot, Main);
  }
}

// New ones as long as he wins, then the best that he has not fought today.
void fightLegends(Bot& bot) {
  bot.look(Command::CS_DungeonLegend);
  const int limit = bot.player().privilege(EM_VipPrivilege::LegendFights);
  const auto left = [&] {
    return limit - bot.toldOne<basicNode1>(Command::SC_DungeonLegend).value1;
  };
  pushOn(bot, Legend, left());
  for (DungeonPoolDT& chapter : chapters(bot, Legend)) {
    if (chapter.mTollgatePassNum == 0 || left() <= 0) return;
    open(bot, chapter);
    for (const auto& stage : chapter.mTollgateList)
      if (stage.isLegendFight() && stage.mStarNum > 0 && stage.f_GetLeftTimes() > 0 && left() > 0 &&
          bot.has(eUserAttr_Energy) >= stage.mTollgateTemplate->iEnergyCost)
        fightFor(bot, *stage.mTollgateTemplate);
  }
}

// --- Other fights of a day ---

void fightDailyStages(Bot& bot) {
  bot.look(Command::CS_DailyPveFightInfo);
  const auto won = bot.told<SC_DailyPveFightInfo>();
  for (const DailyPveInfoDT* stage : tables().m_DailyPveInfoSC.f_GetAll()) {
    if (!DailyPveInfoPool::f_CheckTime(*stage, bot.now()) ||
        std::ranges::find(won, stage->iId, &SC_DailyPveFightInfo::id) != won.end())
      continue;
    auto gates = DailyPveInfoPool::f_GetGates(stage->iId);
    for (const DailyPveGateDT* gate : gates | std::views::reverse) {  // the hardest that he can win
      const std::string name = "daily " + std::to_string(gate->iId);
      if (gate->iLevelLimit1 > bot.level() || !bot.dares(name)) continue;
      if (bot.has(eUserAttr_Energy) < stage->iTiLi) return;
      if (!bot.ask(Command::CS_DailyPveFight, gate->iId)) return;
      const bool isWon = bot.toldOne<SC_DailyPveFight>().uStars > 0;
      bot.remember(name, isWon);
      if (isWon) break;
    }
  }
}

// The free ones of a day, and as many as he has tokens for.
void train(Bot& bot) {
  using Pool = TariningAndTacticalPool;
  bot.look(Command::CS_TacticalTransInfo);
  const auto canTrain = [&] {
    return bot.toldOne<TariningInfo>().TariningTime < Pool::kFreeTrainings ||
           bot.goods(Pool::TariningGoodsId) > 0;
  };
  const auto slots = [&] { return bot.toldOne<TariningInfo>().m_TariningInfo; };
  for (uint8_t slot = 0; slot < slots().size() && canTrain(); ++slot)
    if (slots().at(slot).awardId == 0 && !bot.ask(Command::CS_TacticalTrans, slot)) return;
  if (std::ranges::any_of(slots(), [](const TariningInfoItem& slot) { return slot.awardId != 0; }))
    bot.ask(Command::CS_TacticalPickupOneKey);
}

}  // namespace

bool fightOnce(Bot& bot) {
  const int energy = bot.has(eUserAttr_Energy);
  pushOn(bot, Main, 1);
  if (bot.has(eUserAttr_Energy) < energy) return true;
  auto all = chapters(bot, Main);
  for (DungeonPoolDT& chapter : all | std::views::reverse) {
    if (chapter.mTollgatePassNum == 0) continue;
    open(bot, chapter);
    for (const auto& stage : chapter.mTollgateList | std::views::reverse)
      if (stage.mStarNum > 0 && stage.f_GetLeftTimes() > 0 &&
          energy >= stage.mTollgateTemplate->iEnergyCost)
        return fightFor(bot, *stage.mTollgateTemplate) > 0;
  }
  return false;
}

void openChests(Bot& bot) {
  for (const EM_DungeonType type : {Main, Elite})
    for (DungeonPoolDT& chapter : chapters(bot, type))
      if (chapter.mTollgatePassNum > 0) openChests(bot, chapter);
}

Habits dungeonHabits() {
  return {{"main dungeon", 1, fightMain},         {"daily stages", DailyPveLevel, fightDailyStages},
          {"legends", LegendLevel, fightLegends}, {"elite dungeon", DungeonEliteLevel, fightElite},
          {"known stages", 1, fightKnownStages},  {"training", TariningLevel, train}};
}

}  // namespace month

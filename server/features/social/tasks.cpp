// The chain of main tasks, and the tasks of each day with their boxes.
#include "tables/social/task_daily.h"

#include <set>

#include "net/messages/friends.h"
#include "playerdata/lists/list_pool.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "social/tasks/task_rules.h"
#include "tables/social/task_box.h"

namespace server {

namespace {

using enum EM_DailyTaskCondition;

// What each kind of task counts.
const std::map<EM_DailyTaskCondition, Deed> kDeeds = {
    {MainTollgate, Deed::MainStage},
    {LegendTollgate, Deed::LegendStage},
    {RunningMan, Deed::TowerStage},
    {Arena, Deed::ArenaFight},
    {TreasureSynthesis, Deed::TreasureMade},
    {EquipIntensify, Deed::EquipStrengthen},
    {TreasureIntensify, Deed::TreasureStrengthen},
    {Train, Deed::Training},
    {EquipRefine, Deed::EquipRefine},
    {SendVigor2Friend, Deed::VigorGiven},
    {ShopBattleGeneral, Deed::NormalRecruit},
    {ShopGodGeneral, Deed::SuperiorRecruit},
    {CrusadeRebel, Deed::RebelAttack},
    {ShareCrusadeRebel, Deed::RebelShared},
    {ShopVigorPill, Deed::VigorPillBought},
    {ShopEnergyPill, Deed::EnergyPillBought},
    {HelpAgainstRiot, Deed::RiotCalmed},
    {Patrol, Deed::Patrol},
    {EliteTollgate, Deed::EliteStage},
    {DailyTollgate, Deed::DailyStage},
    {CardLevelUp, Deed::CardLevel},
    {CardEnvolveUp, Deed::CardEvolve},
    {EquipRefine2, Deed::EquipRefine},
    {TreasureRefine, Deed::TreasureRefine},
    {CardSky, Deed::CardSky},
    {CardAwake, Deed::CardAwaken},
    {CardUpStar, Deed::EquipStar},
    {BattleForm, Deed::Formation},
    {Reinforce, Deed::Reinforcement},
};

// Whatever was done before the task came counts as well, but not more than it asks for.
int32_t doneFor(Player& player, const TaskDailyDT& task) {
  const auto condition = static_cast<EM_DailyTaskCondition>(task.iCondition);
  // The level is a state and not a count of deeds, so it is returned as it is, without the cap
  // below.
  if (condition == MainCardLvUp) return player.level();
  const auto deed = kDeeds.find(condition);
  // Kinds without an entry count as 0. Otherwise the number is capped: 25 fights for a task that
  // asks for 10 give 10. The inner max keeps a negative parameter from making the result negative.
  return deed == kDeeds.end()
             ? 0
             : std::min(timesOf(player, deed->second), std::max(task.iConditionParam, 0));
}

// --- The chain of main tasks ---

void countTask(Player& player) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  // Nothing to count without a task or its row, and a task that was paid keeps its last value.
  if (!row || task->uAwardTimes > 0) return;
  const int32_t done = doneFor(player, *row);
  // Sets the new value and compares it with the old in one step. This runs after each deed, so the
  // task is put back only if the deed moved it.
  if (std::exchange(task->uValue, done) != done) player.put(*task);
}

int32_t startTask(Player& player, ReadBuf& request) {
  const TaskDailyDT* task = gameData().m_TaskDailySC.f_GetSC(request.f_ReadInt());
  if (!task) return eOR_ParamErr;
  // Replaces the task before it. The value starts from what was done already, so a task can be
  // complete the moment it begins.
  player.put(SC_TaskMainInit{.uTaskId = task->iId, .uValue = doneFor(player, *task)});
  return OR_Succeed;
}

int32_t payForTask(Player& player, ReadBuf& /*request*/) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  // Progress is read from the stored task, which countTask keeps current; nothing is counted anew
  // here. uAwardTimes above 0 means that it was paid.
  if (!row || task->uValue < row->iConditionParam || task->uAwardTimes > 0) return eOR_ParamErr;
  task->uAwardTimes = 1;
  player.put(*task);
  player.give(EM_ResourceType::Money, eUserAttr_Money, row->iAwardMoney);
  return OR_Succeed;
}

// --- The tasks of a day ---

struct DayTasks {
  std::set<int32_t> paid;   // tasks
  std::set<int32_t> boxes;  // that were opened, from 1
  // Grows with each paid task and is never spent: opening a box only compares against it.
  int32_t score = 0;
  FIELDS(paid, boxes, score)
};

// The only kind of list in which a client expects news of tasks.
const BodyExtras kNews = {{static_cast<int32_t>(EM_Change::Changed)}, {}};

int32_t doneToday(Player& player, EM_DailyTaskCondition condition) {
  // For levels, a daily task counts those gained today, unlike doneFor, which takes the level
  // itself. Other kinds must stand in kDeeds, as at throws for a missing one; a new kind of daily
  // task needs its row there.
  const Deed deed = condition == MainCardLvUp ? Deed::LevelGained : kDeeds.at(condition);
  return timesOn(player, deed, player.realm.clock.day());
}

void tellDone(Player& player, Deed deed) {
  std::vector<SC_TaskDailyData> kinds;
  // Goes through the whole table because one deed can serve several kinds: EquipRefine and
  // EquipRefine2 count the same. A deed that no kind counts sends nothing.
  for (const auto& [condition, counted] : kDeeds)
    if (counted == deed)
      kinds.push_back({static_cast<uint8_t>(condition), doneToday(player, condition)});
  if (!kinds.empty()) player.push(kinds, kNews);
}

void tellBoxes(Player& player) {
  const DayTasks& tasks = today<DayTasks>(player);
  int32_t flag = 0;
  // Writes the boxes as decimal digits, 1 for opened, with the first box leftmost. Were there
  // four, boxes 1 and 3 would give 1010, and box 4 alone just 1.
  for (int box = 1; box <= TaskRules::kBoxes; ++box) flag = flag * 10 + tasks.boxes.contains(box);
  player.push(SC_TaskBox{tasks.score, flag});
}

int32_t tellDay(Player& player, ReadBuf& /*request*/) {
  // The whole state of the day in three messages: progress of each kind, tasks paid, then score
  // and boxes. Later changes are sent singly by tellDone, payForDailyTask and openBox.
  std::vector<SC_TaskDailyData> kinds;
  for (const auto& [condition, deed] : kDeeds)
    kinds.push_back({static_cast<uint8_t>(condition), doneToday(player, condition)});
  player.push(kinds, kNews);
  std::vector<basicNode1> paid;
  for (const int32_t task : today<DayTasks>(player).paid) paid.push_back({task});
  player.push(paid, kNews, SocketCommand::SC_TaskDailyAwarded);
  tellBoxes(player);
  return OR_Succeed;
}

int32_t payForDailyTask(Player& player, ReadBuf& request) {
  const TaskDailyDT* task = gameData().m_TaskDailySC.f_GetSC(request.f_ReadInt());
  if (!task || !TaskRules::f_IsDailyTask(*task, player.level())) return eOR_ParamErr;
  const auto condition = static_cast<EM_DailyTaskCondition>(task->iCondition);
  if (doneToday(player, condition) < task->iConditionParam) return eOR_ParamErr;
  DayTasks& tasks = today<DayTasks>(player);
  // Marks the task as paid before anything is given; a second request fails at this insert.
  if (!tasks.paid.insert(task->iId).second) return eOR_TimesLimit;
  // Award and score follow the level at the time of payment, not the one at which the task was
  // done.
  const auto [award, score] = TaskRules::f_GetPay(*task, player.level());
  tasks.score += score;
  giveAwards(player, drawAward(player, award));
  player.push(std::vector<basicNode1>{{task->iId}}, kNews, SocketCommand::SC_TaskDailyAwarded);
  tellBoxes(player);
  return OR_Succeed;
}

int32_t openBox(Player& player, ReadBuf& request) {
  const TaskBoxDT* boxes = TaskRules::f_GetBoxes(player.level());
  const int row = request.f_ReadInt(), box = request.f_ReadByte();
  // The client names the row of boxes it sees. If that is no longer the one for his level, the
  // request is refused, so nobody opens a box by the scores of another row.
  if (!boxes || boxes->iId != row || box < 1 || box > TaskRules::kBoxes) return eOR_ParamErr;
  DayTasks& tasks = today<DayTasks>(player);
  // Boxes count from 1 in requests and in the set, but from 0 in the rules.
  const auto [award, score] = TaskRules::f_GetBox(*boxes, box - 1);
  if (award == 0 || tasks.score < score) return eOR_ParamErr;
  if (!tasks.boxes.insert(box).second) return eOR_TimesLimit;
  giveAwards(player, drawAward(player, award));
  tellBoxes(player);
  return OR_Succeed;
}

// The boxes of a new level take other scores. Those that he could have opened wait in the award
// centre, and count as opened.
void changeBoxes(Player& player, int levelBefore) {
  constexpr uint8_t kUntaken = 16;  // row of the award-centre table
  const TaskBoxDT* before = TaskRules::f_GetBoxes(levelBefore);
  // Most of the work is skipped if the old and the new level share a row, as then no score has
  // changed.
  if (!before || before == TaskRules::f_GetBoxes(player.level())) return;
  DayTasks& tasks = today<DayTasks>(player);
  AwardList untaken;
  for (int box = 1; box <= TaskRules::kBoxes; ++box) {
    const auto [award, score] = TaskRules::f_GetBox(*before, box - 1);
    // The insert stands last, so only boxes that were reached get marked. With 60 points and boxes
    // at 30, 60 and 90, the first two are left for him unless he had opened them, while the third
    // stays closed and follows the new row.
    if (award != 0 && tasks.score >= score && tasks.boxes.insert(box).second)
      std::ranges::copy(drawnThings(player, award), std::back_inserter(untaken));
  }
  if (untaken.empty()) return;
  leaveInAwardCentre(player, kUntaken, {}, untaken);
  tellBoxes(player);
}

}  // namespace

void addTasks(Realm& realm) {
  realm.onDeed([](Player& player, Deed deed, int times) {
    // For this deed times is the number of levels gained: at level 31 after a gain of 2, the boxes
    // of level 29 are settled.
    if (deed == Deed::LevelGained) changeBoxes(player, player.level() - times);
    countTask(player);
    tellDone(player, deed);
  });
  realm.on(SocketCommand::CS_TaskMainInit, startTask);
  realm.on(SocketCommand::CS_TaskMainAward, payForTask);
  realm.on(SocketCommand::CS_TaskDaily, tellDay);
  realm.on(SocketCommand::CS_TaskDailyAward, payForDailyTask);
  realm.on(SocketCommand::CS_TaskBox, openBox);
}

}  // namespace server

// What waits for the player: awards, packs in his bag, and what his tasks have brought.
#include <set>

#include "month/habit.h"
#include "month/team.h"
#include "net/messages/common.h"
#include "net/messages/friends.h"
#include "playerdata/achievement.h"
#include "social/tasks/task_rules.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/game/base_goods.h"
#include "tables/game/game_param_const.h"
#include "tables/social/task_achievement.h"
#include "tables/social/task_box.h"
#include "tables/social/task_daily.h"

namespace month {

namespace {

using Command = SocketCommand;

void emptyAwardCentre(Bot& bot) {
  bot.look(Command::CS_AwardCenter);
  std::set<int64_t> waiting;  // one that has just come is told twice
  for (const SC_CenterAward& award : bot.heard<SC_CenterAward>()) waiting.insert(award.id);
  for (const int64_t award : waiting) bot.ask(Command::CS_AwardCenterRecv, award);
}

// --- The chain of main tasks ---

const TaskDailyDT* taskBehind(int id) {
  bool isReached = id == 0;
  for (const TaskDailyDT* task : tables().m_TaskDailySC.f_GetAll()) {
    if (task->iTaskType != TaskRules::kMainLine) continue;
    if (isReached) return task;
    isReached = task->iId == id;
  }
  return nullptr;
}

void doMainTasks(Bot& bot) {
  while (true) {
    const SC_TaskMainInit now = bot.find<SC_TaskMainInit>().value_or(SC_TaskMainInit{});
    if (now.uTaskId != 0 && now.uAwardTimes == 0) {
      if (now.uValue < tables().m_TaskDailySC.f_GetSC(now.uTaskId)->iConditionParam) return;
      bot.ask(Command::CS_TaskMainAward);
      bot.diary.tell("main task " + std::to_string(now.uTaskId));
    }
    const TaskDailyDT* next = taskBehind(now.uTaskId);
    if (!next || bot.level() < next->iOpenLv) return;
    if (!bot.ask(Command::CS_TaskMainInit, next->iId)) return;
  }
}

// --- The tasks of a day ---

void doDailyTasks(Bot& bot) {
  bot.look(Command::CS_TaskDaily);
  std::map<int, int> done;
  for (const auto& [kind, value] : bot.heard<SC_TaskDailyData>()) done[kind] = value;
  std::set<int> paid;
  for (const basicNode1& task : bot.told<basicNode1>(Command::SC_TaskDailyAwarded))
    paid.insert(task.value1);
  for (const TaskDailyDT* task : tables().m_TaskDailySC.f_GetAll())
    if (TaskRules::f_IsDailyTask(*task, bot.level()) && !paid.contains(task->iId) &&
        done[task->iCondition] >= task->iConditionParam)
      bot.ask(Command::CS_TaskDailyAward, task->iId);

  const TaskBoxDT* boxes = TaskRules::f_GetBoxes(bot.level());
  const auto [score, flags] = bot.toldOne<SC_TaskBox>();
  int digit = 10'000;
  for (int box = 0; box < TaskRules::kBoxes; ++box, digit /= 10) {
    const TaskRules::Pay pay = TaskRules::f_GetBox(*boxes, box);
    if (pay.award != 0 && score >= pay.score && flags / digit % 10 == 0)
      bot.ask(Command::CS_TaskBox, boxes->iId, static_cast<uint8_t>(box + 1));
  }
}

// --- Achievements ---

// Where he stands, of what only his client counts.
int standing(const Bot& bot, EM_AchievementTaskCondition kind) {
  const auto heroes = heroesOf(bot);
  const auto lowest = [&](auto value) {
    return heroes.size() < 6 ? 0 : std::invoke(value, *std::ranges::min(heroes, {}, value));
  };
  const auto starsOf = [&](int type) {
    int stars = 0;
    for (const SC_DungeonChapterInfo& chapter : bot.all<SC_DungeonChapterInfo>())
      if (tables().m_DungeonChapterSC.f_GetSC(chapter.uChapterId)->iChapterType == type)
        stars += chapter.uStars;
    return stars;
  };
  const auto wearing = [&](auto pieces) {  // those who have something in each place
    return static_cast<int>(
        std::ranges::count_if(server::heroesOf(bot.player()), [&](const TeamPoolDT& place) {
          return std::ranges::all_of(place.*pieces, [](const auto& piece) { return bool(piece); });
        }));
  };
  switch (kind) {
    using enum EM_AchievementTaskCondition;
    case eAchv_Level:
      return bot.level();
    case eAchv_Power:
      return bot.power();
    case eAchv_MainTollgateStars:
      return starsOf(1);
    case eAchv_EliteTollgateStars:
      return starsOf(2);
    case eAchv_Formation6CardLv:
      return lowest(&CardPoolDT::m_iLv);
    case eAchv_Formation6CardEvolve:
      return lowest(&CardPoolDT::m_iEvolveLv);
    case eAchv_Formation6CardAwaken:
      return lowest(&CardPoolDT::m_iLvAwaken);
    case eAchv_EliteChapters:
      return static_cast<int>(std::ranges::count_if(
          bot.all<SC_DungeonChapterInfo>(), [](const SC_DungeonChapterInfo& told) {
            const DungeonChapterDT& row = *tables().m_DungeonChapterSC.f_GetSC(told.uChapterId);
            return row.iChapterType == 2 &&
                   std::ranges::count(row.szTollgateId, ';') < told.uTollgates;
          }));
    case eAchv_4EquipFormationCards:
      return wearing(&TeamPoolDT::m_aEquipPoolDT);
    case eAchv_2TreasureFormationCards:
      return wearing(&TeamPoolDT::m_aTreamPoolDT);
    case eAchv_RunningManStars:
      return bot.toldOne<CMsg_SC_RunningMan>().hisStars;
    default:
      return 0;
  }
}

void takeAchievements(Bot& bot) {
  bot.look(Command::CS_TaskAchievement);
  for (const auto& [kind, counted, last] : bot.heard<SC_TaskAchievementInfo>()) {
    const int value = std::max(counted, standing(bot, EM_AchievementTaskCondition{kind}));
    const TaskAchievementDT* goal = TaskRules::f_GetNextAchievement(kind, last);
    while (goal && bot.level() >= goal->iOpenLv && value >= goal->iConditionParam &&
           bot.ask(Command::CS_TaskAchievementAward, kind))
      goal = TaskRules::f_GetNextAchievement(kind, goal->iId);
  }
}

}  // namespace

void openPacks(Bot& bot) {
  enum Effect { kRandom = 4, kOfChoice, kFixed = 8 };
  for (const SC_ItemInit& stack : bot.all<SC_ItemInit>()) {
    const int effect = tables().m_BaseGoodsSC.f_GetSC(stack.tempId)->iEffect;
    if (effect == kRandom || effect == kOfChoice || effect == kFixed)
      bot.ask(Command::CS_UseItem, stack.id, stack.iNum, effect == kOfChoice ? 1 : 0);
  }
}

Habits awardHabits() {
  return {{"award centre", 1, emptyAwardCentre},
          {"packs", 1, openPacks},
          {"chests", 1, openChests},
          {"main tasks", 1, doMainTasks},
          {"daily tasks", GameParamConst::TaskLvLimit, doDailyTasks},
          {"achievements", GameParamConst::TaskLvLimit, takeAchievements}};
}

}  // namespace month

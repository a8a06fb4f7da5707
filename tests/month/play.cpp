// The course of the days: when the player comes, and in which order he does what he does.
#include "month/habit.h"
#include "month/team.h"
#include "server/game_data.h"
#include "tables/base/tables_in_use.h"
#include "tables/dungeon/dungeon_chapter.h"

namespace month {

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;
// Since the morning: to the banquets at noon and in the evening.
constexpr int kComes[] = {4 * kHour + kHour / 2, 11 * kHour};

void sitDown(Bot& bot) {
  follow(bot, awardHabits());
  grow(bot);
  follow(bot, activityHabits());
  follow(bot, eventHabits());
  follow(bot, friendHabits());
  follow(bot, legionHabits());
  grow(bot);
  follow(bot, dungeonHabits());
  grow(bot);
  follow(bot, arenaHabits());
  follow(bot, challengeHabits());
  follow(bot, shopHabits());
  grow(bot);
  follow(bot, awardHabits());
  follow(bot, eventHabits());
  grow(bot);
}

// For five minutes: he fights for some of them, takes what is free, and spends it.
void lookIn(Bot& bot) {
  constexpr int kFights = 3;  // minutes
  bot.pace.minutes = bot.diary.today().minutes() + kFights;
  follow(bot, dungeonHabits());
  for (const Habits& habits : {activityHabits(), awardHabits(), eventHabits(), shopHabits()})
    follow(bot, habits);
  grow(bot);
}

void sumUp(Bot& bot) {
  constexpr int kMain = 1;  // type of chapters
  Day& day = bot.diary.today();
  day.level = bot.level();
  day.power = bot.power();
  day.heroes = server::lineUp(bot.player());
  int passed = 0;
  for (const SC_DungeonChapterInfo& chapter : bot.all<SC_DungeonChapterInfo>()) {
    day.stages += chapter.uTollgates;
    const DungeonChapterDT& row = *tables().m_DungeonChapterSC.f_GetSC(chapter.uChapterId);
    if (row.iChapterType != kMain) continue;
    day.mainStages += chapter.uTollgates;
    passed = std::max(passed, chapter.uChapterId);
    if (passed == chapter.uChapterId)
      day.chapter = std::to_string(passed) + "." + std::to_string(chapter.uTollgates);
  }
}

}  // namespace

Habits allHabits() {
  Habits all;
  for (const Habits& some :
       {heroHabits(), gearHabits(), awardHabits(), activityHabits(), eventHabits(), friendHabits(),
        legionHabits(), dungeonHabits(), challengeHabits(), arenaHabits(), shopHabits()})
    all.insert(all.end(), some.begin(), some.end());
  return all;
}

void follow(Bot& bot, const Habits& habits) {
  const std::string before = bot.diary.habit();
  for (const Habit& habit : habits) {
    if (bot.level() < habit.level) continue;
    bot.diary.turnTo(habit.name);
    habit.act(bot);
  }
  bot.diary.turnTo(before);
}

void grow(Bot& bot) {
  follow(bot, heroHabits());
  follow(bot, gearHabits());
}

namespace {

Diary playDays(int days, Bot& bot, void (*visit)(Bot&), const Evening& evening) {
  const TablesInUse ours(server::gameData());  // dated for his month, as his client gets them
  for (int day = 0; day < days; ++day) {
    bot.diary.begin(day + 1);
    for (const int comes : kComes) {
      bot.waitUntil(kFirstMorning + day * kDay + comes);
      if (comes == kComes[0]) bot.come();
      visit(bot);
    }
    sumUp(bot);
    if (evening) evening(bot);
  }
  return bot.diary;
}

}  // namespace

Diary play(int days, uint32_t seed, const std::filesystem::path& file, const Evening& evening) {
  Bot bot(seed, kFirstMorning, file);
  return playDays(days, bot, sitDown, evening);
}

Diary playTenMinutesADay(int days, uint32_t seed) {
  Bot bot(seed, kFirstMorning);
  return playDays(days, bot, lookIn, {});
}

}  // namespace month

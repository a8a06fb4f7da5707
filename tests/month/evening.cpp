/*
 * Plays one first evening with a bot and then prints or judges the diary that comes out of it.
 * Newcomer goes round between fights, awards and new habits until no fight is left. The two
 * functions that read the result look at its first day only, so the diary must have one.
 */
#include "month/evening.h"

#include "server/game_data.h"
#include "tables/base/tables_in_use.h"
#include "tables/game/translate_language.h"
#include "ui/open_systems.h"

namespace month {

namespace {

constexpr int kEvening = 11 * 3600;  // since the morning

class Newcomer {
 public:
  // The day is begun before he comes, because the diary books everything on its last day and has
  // none until then.
  explicit Newcomer(uint32_t seed) : bot_(seed, kFirstMorning + kEvening) {
    bot_.pace = {.tap = 5, .fight = 60, .patience = 10};
    bot_.diary.begin(1);
    bot_.come();
  }

  // He does what the game proposes: he fights, takes what that has brought, and tries whatever a
  // new level opens. With his energy gone he looks what else there is, which may bring more of it.
  Diary play() {
    // Has a name so that it lasts until play() returns; a temporary would be gone after this line.
    const TablesInUse ours(server::gameData());
    // The condition at the end is a fight itself, not just a question: if it comes about, another
    // round follows, otherwise the evening is over.
    do {
      while (fightOn()) {
        follow(bot_, awardHabits());
        grow(bot_);
        tryWhatIsNew();
      }
      for (const Habits& habits : {activityHabits(), eventHabits(), friendHabits()})
        follow(bot_, habits);
    } while (fightOn());
    bot_.diary.today().level = bot_.level();
    return bot_.diary;
  }

 private:
  bool fightOn() {
    // Needed before each fight, as the habits followed in between may have turned the diary to
    // themselves.
    bot_.diary.turnTo("main dungeon");
    return fightOnce(bot_);
  }
  void tryWhatIsNew() {
    // Goes up one level at a time, so a jump from 3 to 5 still tries what 4 opened. The level is
    // read again each time, which catches those won while trying.
    while (level_ < bot_.level()) {
      ++level_;
      for (const int name : UITool::f_GetOpenedAt(level_))
        bot_.diary.tell("level " + std::to_string(level_) + ": " +
                        std::string(tables().m_TranslateLanguageSC.f_GetSC(name)->szChinese));
      for (const Habit& habit : allHabits())
        if (habit.level == level_) follow(bot_, {habit});
    }
  }

  Bot bot_;
  int level_ = 1;
};

std::string line(int minute, int fights, const std::string& what) {
  char numbers[40];
  std::snprintf(numbers, sizeof(numbers), "%6d %6d  ", minute, fights);
  return numbers + what + "\n";
}

}  // namespace

Diary playFirstEvening(uint32_t seed) {
  return Newcomer(seed).play();
}

std::string printEvening(const Diary& evening) {
  const Day& day = evening.days.front();
  std::string text = "The first evening:\nminute fights  new\n";
  for (const News& news : day.news) text += line(news.minute, news.fights, news.what);
  return text + line(day.minutes(), day.fights(), "the end, at level " + std::to_string(day.level));
}

// Measures the gaps between news, from minute 0 to the end of the day. After news at minute 5, the
// next at 19 is in time and at 20 is reported.
Faults dullQuarters(const Diary& evening) {
  constexpr int kQuarter = 15;
  const Day& day = evening.days.front();
  Faults faults;
  int last = 0;
  const auto lookAt = [&](int minute) {
    if (minute - last >= kQuarter)
      faults.push_back("nothing new from minute " + std::to_string(last) + " to " +
                       std::to_string(minute));
    last = minute;
  };
  // News of main tasks neither ends a gap nor starts one.
  for (const News& news : day.news)
    if (!news.what.starts_with("main task")) lookAt(news.minute);
  // Closes the last gap, which no news would end.
  lookAt(day.minutes());
  return faults;
}

}  // namespace month

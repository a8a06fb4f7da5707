/*
 * Judges a finished diary: the checks walk its days, hold them against fixed limits and return a
 * sentence for each breach, so an empty list means that nothing was found. They only read the
 * diary and share no state, so they can run in any order. Habits are found by the text of their
 * names, which has to be the same here as in the lists of habits.
 */
#include "month/checks.h"

#include <ranges>

#include "framework/util/math.h"
#include "tables/dungeon/dungeon_chapter.h"

namespace month {

namespace {

std::string named(const std::string& what, int day) {
  return what + " day " + std::to_string(day);
}

// Adds up the lengths of the lists of stage ids, "a;b;c" counting as three, over the chapters of
// type 1. Day::mainStages is held against this total to tell a finished dungeon from a halt.
int countMainStages() {
  constexpr int kMain = 1;
  int count = 0;
  for (const DungeonChapterDT* row : tables().m_DungeonChapterSC.f_GetAll())
    if (row->iChapterType == kMain)
      count += static_cast<int>(ccMath::f_String2ArrayInt(row->szTollgateId, ";").size());
  return count;
}

}  // namespace

// Averages over all days, also those without spending, and counts these three habits only. The
// diary needs at least one day, since their number is the divisor.
Faults offBudget(const Diary& diary) {
  constexpr double kMargin = 0.35;
  constexpr const char* kHabits[] = {"ingots", "exchanging heroes", "sale of the month"};
  int64_t spent = 0;
  for (const Day& day : diary.days)
    for (const char* habit : kHabits)
      if (const auto work = day.work.find(habit); work != day.work.end())
        spent += numOf(work->second.spent, eUserAttr_Sycee);
  const auto aDay = static_cast<double>(spent) / static_cast<double>(diary.days.size());
  // With 450 ingots and a margin of 0.35 an average from 292.5 to 607.5 passes.
  if (std::abs(aDay - kIngotsADay) <= kIngotsADay * kMargin) return {};
  return {std::to_string(static_cast<int>(aDay)) + " ingots a day"};
}

// In the second half of the month: what came before may wait for a level.
Faults piles(const Diary& diary) {
  constexpr int kMany = 80, kPart = 3;
  Things earned, spent;
  // Of 30 days the first 15 are dropped; of 31 also 15, which leaves 16.
  for (const Day& day : diary.days | std::views::drop(diary.days.size() / 2))
    for (const auto& [habit, work] : day.work) {
      for (const auto& [kind, num] : work.earned) earned[kind] += num;
      for (const auto& [kind, num] : work.spent) spent[kind] += num;
    }
  Faults faults;
  // The third is a whole number: of 100 that came 33 must be used, so 32 are reported and 33 are
  // not. A kind that was never spent counts as 0.
  for (const auto& [kind, num] : earned)
    if (num > kMany && spent[kind] < num / kPart)
      faults.push_back(nameOf(kind) + ": " + std::to_string(num) + " came, " +
                       std::to_string(spent[kind]) + " were used");
  return faults;
}

// Compares the end of each day with that of four and of seven days before. A halt that goes on is
// reported again for each further day.
Faults deadEnds(const Diary& diary) {
  constexpr std::size_t kDays = 4, kWeek = 7;  // of patience
  constexpr double kGrowth = 1.01;
  const int allStages = countMainStages();
  Faults faults;
  for (std::size_t i = kDays; i < diary.days.size(); ++i) {
    const Day &now = diary.days[i], &before = diary.days[i - kDays];
    if (now.level == before.level && now.stages == before.stages)
      faults.push_back(named("nothing won since", before.number));
    // The index is unsigned, so going back a week from an earlier day would wrap around instead of
    // becoming negative.
    if (i < kWeek) continue;
    const Day& weekAgo = diary.days[i - kWeek];
    // A power of 10000 has to reach 10100 within the week.
    if (now.power < weekAgo.power * kGrowth)
      faults.push_back(named("no stronger than on", weekAgo.number));
    if (now.mainStages == weekAgo.mainStages && now.mainStages < allStages)
      faults.push_back("held up at " + now.chapter + named(" since", weekAgo.number));
  }
  return faults;
}

Faults standstills(const Diary& diary) {
  constexpr int kPatience = 8;  // after a lucky evening that has won many at once
  const int allStages = countMainStages();
  Faults faults;
  int evenings = 0, won = 0, last = 0, stages = 0;
  for (const Day& day : diary.days) {
    // With the main dungeon finished the judging ends, and this day and the later ones do not
    // count as evenings.
    if (day.mainStages == allStages) break;
    ++evenings;
    // exchange stores today's count and returns the one before, so both are compared and the next
    // day is prepared in one step.
    if (std::exchange(stages, day.stages) == day.stages) continue;
    ++won;
    // After a win on day 3 the next one on day 10 is in time, while one on day 11 is reported.
    if (day.number - last >= kPatience)
      faults.push_back(named(
          "waited at " + day.chapter + " from day " + std::to_string(last) + " to", day.number));
    last = day.number;
  }
  // Of 30 evenings 15 with new stages are enough, 14 are not.
  if (won * 2 < evenings)
    faults.push_back("new stages on " + std::to_string(won) + " of " + std::to_string(evenings) +
                     " evenings");
  return faults;
}

Faults offPace(const Diary& diary) {
  constexpr double kMargin = 0.2;
  Faults faults;
  // Paces beyond the end of a shorter diary are skipped. Day 1 is at index 0, so the days must be
  // numbered from 1 without gaps. For level 53 the margin is 10.6, so 43 to 63 pass.
  for (const auto& [day, level, chapter] : kPaces)
    if (day <= std::ssize(diary.days))
      if (const int own = diary.days[static_cast<std::size_t>(day - 1)].level;
          std::abs(own - level) > level * kMargin)
        faults.push_back(named(
            "level " + std::to_string(own) + " instead of " + std::to_string(level) + " on", day));
  return faults;
}

Faults dullWeeks(const Diary& diary) {
  constexpr int kWeek = 7;
  Faults faults;
  int last = 0;  // day with something new
  for (const Day& day : diary.days) {
    if (!day.news.empty()) last = day.number;
    // Equality, not "at least", reports each gap once: with the last news on day 3 it is day 10
    // that reports, and day 11 does not.
    if (day.number - last == kWeek) faults.push_back(named("nothing new since", last));
  }
  return faults;
}

Faults emptyDays(const Diary& diary) {
  constexpr int kLeast = 15;  // minutes
  Faults faults;
  for (const Day& day : diary.days)
    if (day.minutes() < kLeast) faults.push_back(named("nothing to do on", day.number));
  return faults;
}

Faults idleHabits(const Diary& diary) {
  constexpr std::size_t kWeek = 7;
  Faults faults;
  if (diary.days.size() <= kWeek) return faults;
  // The level at the end of the seventh day from the last, which is day 24 of 30. Habits that
  // opened later have not had their week yet.
  const int level = diary.days[diary.days.size() - kWeek].level;
  for (const Habit& habit : allHabits())
    if (habit.level <= level && !diary.knows(habit.name)) faults.emplace_back(habit.name);
  return faults;
}

Faults decidedWeeks(const Diary& diary) {
  constexpr int kLeast = 33, kMost = 85;  // percent
  constexpr int kMany = 50;
  Faults faults;
  // Weeks with fewer than 50 fights are left out, as a few fights say little. 33 and 85 themselves
  // still pass.
  for (const int percent : diary.wonEachWeek("battle between servers", kMany))
    if (percent < kLeast || percent > kMost)
      faults.push_back(std::to_string(percent) + " % of a week's fights between servers were won");
  return faults;
}

Faults vainOffers(const Diary& diary) {
  constexpr int kMany = 5;  // a single one can have been too late
  Faults faults;
  // Counted for each pair of request and code: five refusals with one code and five with another
  // pass, a sixth with the same code is reported.
  for (const auto& [request, codes] : diary.refusals)
    for (const auto& [code, times] : codes)
      if (times > kMany)
        faults.push_back(request + " was refused " + std::to_string(times) + " times, code " +
                         std::to_string(code));
  return faults;
}

}  // namespace month

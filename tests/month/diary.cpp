/*
 * Turns what the habits have booked into sums, weekly shares and a report. During play tell()
 * notes each piece of news once, with the minutes and fights of the day so far. Afterwards the
 * print methods walk the same days and only read them, each grouping the work in its own way: by
 * day, by week, by habit or by kind of goods.
 */
#include "month/diary.h"

#include <algorithm>
#include <cstdio>
#include <numeric>
#include <ranges>

#include "net/messages/values.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"

namespace month {

namespace {

// The order here is the order in which sum() prints them. Kinds that are missing here are looked
// up as goods by nameOf(), and left out by sum().
constexpr std::pair<int, const char*> kMoney[] = {{eUserAttr_Sycee, "ingots"},
                                                  {eUserAttr_Money, "silver"},
                                                  {eUserAttr_GodSoul, "god souls"},
                                                  {eUserAttr_Fame, "fame"},
                                                  {eUserAttr_BattleFeat, "feats"},
                                                  {eUserAttr_GeneralSoul, "souls"},
                                                  {eUserAttr_Prestige, "prestige"},
                                                  {eUserAttr_Vigor, "vigour"},
                                                  {eUserAttr_Energy, "energy"},
                                                  {eUserAttr_CrusadeToken, "tokens"},
                                                  {eUserAttr_LegionContribution, "contribution"},
                                                  {eUserAttr_CrossServerScore, "score"}};

// Cuts the text at 511 characters, so lists of open length are appended piece by piece outside it.
// The values go through C varargs: strings have to come as c_str(), and 64-bit numbers cast to
// long long for %lld.
template <class... Values>
std::string line(const char* format, Values... values) {
  char text[512];
  std::snprintf(text, sizeof(text), format, values...);
  return text;
}

// Each part brings its own leading space, and amounts of zero or less are left out, so the result
// is empty when no money moved.
std::string sum(const Things& money) {
  std::string text;
  for (const auto& [kind, name] : kMoney)
    if (const int64_t num = numOf(money, kind); num > 0)
      text += line(" %s %lld", name, static_cast<long long>(num));
  return text;
}

}  // namespace

// Tries money first, then the table of goods, and falls back to the bare number for a kind that
// neither has.
std::string nameOf(int kind) {
  const auto* money = std::ranges::find(kMoney, kind, &std::pair<int, const char*>::first);
  if (money != std::end(kMoney)) return money->second;
  const BaseGoodsDT* goods = tables().m_BaseGoodsSC.f_GetSC(kind);
  return goods ? std::string(goods->szName) : std::to_string(kind);
}

// Looks up without inserting, which operator[] would do, so it works on constant maps and leaves
// no empty entries behind.
int64_t numOf(const Things& things, int kind) {
  const auto found = things.find(kind);
  return found == things.end() ? 0 : found->second;
}

// Adds up the seconds before dividing: two habits of 40 seconds make one minute, while rounding
// each would give none.
int Day::minutes() const {
  constexpr int kMinute = 60;
  return std::accumulate(
             work.begin(), work.end(), 0,
             [](int seconds, const auto& one) { return seconds + one.second.seconds; }) /
         kMinute;
}

int Day::fights() const {
  return std::accumulate(work.begin(), work.end(), 0,
                         [](int sum, const auto& one) { return sum + one.second.fights; });
}

int64_t Day::earned(int kind) const {
  int64_t sum = 0;
  for (const auto& [habit, one] : work) sum += numOf(one.earned, kind);
  return sum;
}

// Only the first telling of a text gets into the news, whatever the day. A day must have begun,
// because today() is the last one in the list. The minute is taken at the moment of the call, so
// time that is booked later does not show in it.
void Diary::tell(const std::string& news) {
  if (told_.insert(news).second)
    today().news.push_back({news, today().minutes(), today().fights()});
}

std::vector<int> Diary::wonEachWeek(const std::string& habit, int least) const {
  constexpr std::size_t kWeek = 7;
  std::vector<int> percents;
  // Weeks are blocks of seven days from the first one; of 30 days the fifth block has only two.
  for (std::size_t first = 0; first < days.size(); first += kWeek) {
    int fights = 0, won = 0;
    for (const Day& day : days | std::views::drop(first) | std::views::take(kWeek))
      if (const auto work = day.work.find(habit); work != day.work.end()) {
        fights += work->second.fights;
        won += work->second.won;
      }
    // The share is rounded down, 2 of 3 giving 66. The least must be 1 or more, as it also keeps a
    // week without fights from dividing by zero. Weeks left out leave no gap, so a place in the
    // result is not the number of a week.
    if (fights >= least) percents.push_back(won * 100 / fights);
  }
  return percents;
}

std::string Diary::print() const {
  return printDays() + printRivals() + printHabits() + printThings() + printRefusals();
}

std::string Diary::printDays() const {
  std::string text = "day level chapter (wanted)   power  minutes ingots  silver  new\n";
  for (const Day& day : days) {
    // Only some days have a pace; for the others the column stays blank and is padded to its
    // width.
    const auto* pace = std::ranges::find(kPaces, day.number, &Pace::day);
    const std::string wanted =
        pace == std::end(kPaces) ? "" : line("(%d, %s)", pace->level, pace->chapter);
    text += line("%3d %5d %7s %-10s %7d %8d %6lld %7lld ", day.number, day.level,
                 day.chapter.c_str(), wanted.c_str(), day.power, day.minutes(),
                 static_cast<long long>(day.earned(eUserAttr_Sycee)),
                 static_cast<long long>(day.earned(eUserAttr_Money)));
    for (const News& news : day.news) text += " " + news.what + ";";
    text += "\n";
  }
  return text;
}

std::string Diary::printRivals() const {
  std::string text = "\nFights against others that were won, in percent of each week's:\n";
  for (const char* habit : {"arena", "battle between servers", "card battle"}) {
    text += habit;
    // Without a least number of fights even a week with a single one is shown here, unlike in
    // decidedWeeks().
    for (const int percent : wonEachWeek(habit)) text += " " + std::to_string(percent);
    text += "\n";
  }
  return text;
}

std::string Diary::printHabits() const {
  std::string text = "\nA day's work on average of those on which it was done:\n";
  std::map<std::string, Work> all;
  std::map<std::string, int> times;
  for (const Day& day : days)
    for (const auto& [habit, work] : day.work) {
      // A day on which the habit sent no request is left out altogether, its seconds too, so that
      // it does not lower the average.
      if (work.done == 0) continue;
      ++times[habit];
      all[habit].done += work.done;
      all[habit].seconds += work.seconds;
      all[habit].levels += work.levels;
      for (const auto& [kind, num] : work.earned) all[habit].earned[kind] += num;
      for (const auto& [kind, num] : work.spent) all[habit].spent[kind] += num;
    }
  for (auto& [habit, work] : all) {
    // Turns the sums into averages in place, rounded down: 10 in 3 days become 3, and 2 in 3 days
    // become 0, which sum() then does not show. The divisor is at least 1, as a habit gets into
    // both maps together.
    for (auto& [kind, num] : work.earned) num /= times[habit];
    for (auto& [kind, num] : work.spent) num /= times[habit];
    text +=
        line("%-24s %2d days, %5.1f requests, %4.1f minutes, %4.2f levels;%s%s%s\n", habit.c_str(),
             times[habit], double(work.done) / times[habit], work.seconds / 60.0 / times[habit],
             work.levels / times[habit], sum(work.earned).c_str(),
             sum(work.spent).empty() ? "" : "; for", sum(work.spent).c_str());
  }
  return text;
}

std::string Diary::printThings() const {
  using ByHabit = std::map<std::string, int64_t>;
  std::map<int, ByHabit> earned, spent;
  for (const Day& day : days)
    for (const auto& [habit, work] : day.work) {
      for (const auto& [kind, num] : work.earned) earned[kind][habit] += num;
      for (const auto& [kind, num] : work.spent) spent[kind][habit] += num;
    }
  // Lists the six habits with the largest amounts, while the total covers all of them.
  const auto list = [](const char* what, const ByHabit& habits) {
    constexpr std::size_t kMost = 6;
    std::vector<std::pair<int64_t, std::string>> parts;
    int64_t all = 0;
    for (const auto& [habit, num] : habits) parts.emplace_back(num, habit), all += num;
    // Pairs are compared by amount first, which is why it stands before the name.
    std::ranges::sort(parts, std::greater());
    std::string text = line(" %s %lld (", what, static_cast<long long>(all));
    for (const auto& [num, habit] : parts | std::views::take(kMost))
      text += line("%s %lld, ", habit.c_str(), static_cast<long long>(num));
    // Takes off the last ", " before closing the bracket. That needs at least one habit, which
    // holds because a kind gets into the maps only together with one.
    return text.substr(0, text.size() - 2) + (parts.size() > kMost ? ", ...)" : ")");
  };
  std::string text = "\nWhat came, and where it went:\n";
  // Goes by the kinds that came in; what was spent is added to those where there is some.
  for (const auto& [kind, habits] : earned) {
    text += nameOf(kind) + ":" + list("earned", habits);
    if (spent.contains(kind)) text += "," + list("spent", spent[kind]);
    text += "\n";
  }
  return text;
}

std::string Diary::printRefusals() const {
  std::string text = "\nRefused:\n";
  for (const auto& [request, codes] : refusals)
    for (const auto& [code, num] : codes)
      text += line("%s, code %d: %d\n", request.c_str(), code, num);
  return text;
}

}  // namespace month

#include "month/diary.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

#include "net/messages/values.h"

namespace month {

namespace {

int64_t sumOf(const Day& day, std::map<int, int64_t> Work::*what, int money) {
  int64_t sum = 0;
  for (const auto& [habit, work] : day.work)
    if (const auto found = (work.*what).find(money); found != (work.*what).end())
      sum += found->second;
  return sum;
}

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

template <class... Values>
std::string line(const char* format, Values... values) {
  char text[512];
  std::snprintf(text, sizeof(text), format, values...);
  return text;
}

std::string sum(const std::map<int, int64_t>& money) {
  std::string text;
  for (const auto& [kind, name] : kMoney)
    if (const auto found = money.find(kind); found != money.end() && found->second > 0)
      text += line(" %s %lld", name, static_cast<long long>(found->second));
  return text;
}

}  // namespace

int Day::minutes() const {
  constexpr int kMinute = 60;
  return std::accumulate(
             work.begin(), work.end(), 0,
             [](int seconds, const auto& one) { return seconds + one.second.seconds; }) /
         kMinute;
}

int64_t Day::earned(int money) const {
  return sumOf(*this, &Work::earned, money);
}
int64_t Day::spent(int money) const {
  return sumOf(*this, &Work::spent, money);
}

void Diary::tell(const std::string& news) {
  if (told_.insert(news).second) today().news.push_back(news);
}

std::string Diary::print() const {
  std::string text = "day level chapter (wanted)   power  minutes ingots  silver  new\n";
  for (const Day& day : days) {
    const auto* pace = std::ranges::find(kPaces, day.number, &Pace::day);
    const std::string wanted =
        pace == std::end(kPaces) ? "" : line("(%d, %s)", pace->level, pace->chapter);
    text += line("%3d %5d %7s %-10s %7d %8d %6lld %7lld ", day.number, day.level,
                 day.chapter.c_str(), wanted.c_str(), day.power, day.minutes(),
                 static_cast<long long>(day.earned(eUserAttr_Sycee)),
                 static_cast<long long>(day.earned(eUserAttr_Money)));
    for (const std::string& news : day.news) text += " " + news + ";";
    text += "\n";
  }
  text += "\nA day's work on average of those on which it was done:\n";
  std::map<std::string, Work> all;
  std::map<std::string, int> times;
  for (const Day& day : days)
    for (const auto& [habit, work] : day.work) {
      if (work.done == 0) continue;
      ++times[habit];
      all[habit].done += work.done;
      all[habit].seconds += work.seconds;
      all[habit].levels += work.levels;
      for (const auto& [money, num] : work.earned) all[habit].earned[money] += num;
      for (const auto& [money, num] : work.spent) all[habit].spent[money] += num;
    }
  for (auto& [habit, work] : all) {
    for (auto& [money, num] : work.earned) num /= times[habit];
    for (auto& [money, num] : work.spent) num /= times[habit];
    text +=
        line("%-24s %2d days, %5.1f requests, %4.1f minutes, %4.2f levels;%s%s%s\n", habit.c_str(),
             times[habit], double(work.done) / times[habit], work.seconds / 60.0 / times[habit],
             work.levels / times[habit], sum(work.earned).c_str(),
             sum(work.spent).empty() ? "" : "; for", sum(work.spent).c_str());
  }
  text += "\nIn his bag at the end:";
  if (!days.empty())
    for (const auto& [thing, num] : days.back().goods) text += line(" %s %d,", thing.c_str(), num);
  text += "\n\nRefused:\n";
  for (const auto& [request, codes] : refusals)
    for (const auto& [code, num] : codes)
      text += line("%s, code %d: %d\n", request.c_str(), code, num);
  return text;
}

}  // namespace month

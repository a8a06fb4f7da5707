// What a month has brought, day by day: for those who read it, and for the test that judges it.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "server/fight/side.h"

namespace month {

// The pace that the game is made for.
struct Pace {
  int day, level;
  const char* chapter;
};
inline constexpr int kIngotsADay = 450;  // for heroes and energy
inline constexpr Pace kPaces[] = {{1, 13, "3.6"},  {2, 17, "4.1"},  {3, 19, "4.2"},
                                  {5, 25, "4.6"},  {7, 30, "5.2"},  {10, 33, "5.5"},
                                  {14, 39, "6.2"}, {21, 46, "7.1"}, {30, 53, "7.5"}};

std::string nameOf(int kind);  // of money or goods

using Things = std::map<int, int64_t>;  // by kinds of money and of goods
int64_t numOf(const Things& things, int kind);

// What one habit has done on a day.
struct Work {
  int done = 0;  // requests
  int fights = 0;
  int won = 0;  // of those against other players
  int seconds = 0;
  double levels = 0;
  Things earned{}, spent{};
};

// Something that he has done or won for the first time, and how long he had played that day.
struct News {
  std::string what;
  int minute, fights;
};

struct Day {
  int number = 0;
  // --- As it ends ---
  int level = 0, power = 0;
  int stages = 0;         // of all dungeons, that he has passed
  int mainStages = 0;     // of the main one
  std::string chapter{};  // of the main one: "3.4"
  server::Side heroes{};

  std::map<std::string, Work> work{};  // by habits
  std::vector<News> news{};

  int minutes() const;
  int fights() const;
  int64_t earned(int kind) const;
};

class Diary {
 public:
  std::vector<Day> days;
  // By requests and codes: his client had offered what the server then did not do.
  std::map<std::string, std::map<int32_t, int>> refusals;

  Day& today() { return days.back(); }
  void begin(int day) { days.push_back({.number = day}); }
  // Whatever happens now belongs to this habit.
  void turnTo(std::string habit) { habit_ = std::move(habit); }
  const std::string& habit() const { return habit_; }
  Work& work() { return today().work[habit_]; }
  void tell(const std::string& news);  // once
  bool knows(const std::string& news) const { return told_.contains(news); }

  // So many percent of a habit's fights, week by week, without weeks of fewer fights than this.
  std::vector<int> wonEachWeek(const std::string& habit, int least = 1) const;

  std::string print() const;

 private:
  std::string printDays() const;
  std::string printRivals() const;
  std::string printHabits() const;
  std::string printThings() const;
  std::string printRefusals() const;

  std::string habit_;
  std::set<std::string> told_;
};

}  // namespace month

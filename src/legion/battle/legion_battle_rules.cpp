/*
 * Works out when battles take place, and holds the tables of gates and awards. Each window is
 * found by choosing a midnight and stepping by days until a battle day is met.
 */
#include "legion/battle/legion_battle_rules.h"

#include <algorithm>

#include "framework/util/math.h"

namespace {

constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
constexpr int kBegin = 12 * kHour, kEnd = 23 * kHour + 55 * kMinute;

int64_t midnightBefore(int64_t time) {
  return time - ccMath::f_GetSecondOfDayByTime(time);
}

// On the first day that has one, from this one on or back.
LegionBattleRules::Window windowFrom(int64_t midnight, int step) {
  const auto& days = LegionBattleRules::kWeekdays;
  // From a Friday onwards this takes four steps to Tuesday. It ends only because kWeekdays names
  // real days.
  while (std::ranges::find(days, ccMath::f_GetDayOfWeekByTime(midnight)) == days.end())
    midnight += step;
  return {midnight + kBegin, midnight + kEnd};
}

}  // namespace

namespace LegionBattleRules {

const Gate& f_GetGate(int gate) {
  static constexpr Gate kAll[] = {{"", "", 0},
                                  {"内城门", "Label_GateInside", 1},
                                  {"主城门", "Label_GateMain", 7},
                                  {"右城门", "Label_GateRight", 7},
                                  {"左城门", "Label_GateLeft", 7}};
  // Gates such as 0, -1 or 5 get the empty first row.
  return kAll[gate > 0 && gate <= kGates ? gate : 0];
}

Window f_GetWindow(int64_t time) {
  const int64_t today = midnightBefore(time);
  // Tuesday at 23:56 searches from Wednesday and finds Thursday.
  return windowFrom(time <= today + kEnd ? today : today + kDay, kDay);
}

Window f_GetLastWindow(int64_t time) {
  const int64_t today = midnightBefore(time);
  return windowFrom(time > today + kEnd ? today : today - kDay, -kDay);
}

// Who has come too late waits for the next one.
Window f_GetWindow(int64_t time, int64_t signedAt) {
  const Window window = f_GetWindow(time);
  // Signed up on Tuesday at 12:00:01, a legion gets Thursday's battle from noon on.
  const bool takesPart = signedAt != 0 && signedAt <= window.begin;
  return time < window.begin || takesPart ? window : f_GetWindow(window.end + 1);
}

int f_GetAwardByStar(int stars) {
  constexpr int kAwards[] = {14, 11, 12, 13};
  // 2 stars give 12, and 5 count as 3 and give 13.
  return stars < 0 ? 0 : kAwards[std::min(stars, kStars)];
}

}  // namespace LegionBattleRules

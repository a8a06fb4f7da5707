// When legions fight each other, and over what: for the client and the server alike.
#pragma once

#include <array>
#include <cstdint>

// The gates of a city, as messages number them.
enum EM_LegionGate : int {
  eLegionGate_Inside = 1,
  eLegionGate_Main,
  eLegionGate_Right,
  eLegionGate_Left,
};

namespace LegionBattleRules {

inline constexpr int kGates = 4;
inline constexpr int kTries = 2;                 // of each member in a battle
inline constexpr int kStars = 3;                 // that somebody who defends can lose
inline constexpr int kLevel = 5, kMembers = 22;  // that a legion needs
inline constexpr int kMembersSince = 24 * 3600;  // seconds before it begins

struct Gate {
  const char *name, *sprite;
  int defenders;
};
const Gate& f_GetGate(int gate);  // without defenders when there is no such gate

// --- Times of the server ---
inline constexpr std::array<int, 2> kWeekdays = {2, 4};  // 0 = Sunday

struct Window {
  int64_t begin = 0, end = 0;
  bool holds(int64_t time) const { return begin <= time && time <= end; }
};
// The battle that a legion looks at: the one that it fights now, or else the next. signedAt is when
// it has signed up; 0 = not yet.
Window f_GetWindow(int64_t time, int64_t signedAt);
// The one that is being fought, or else the next, whoever takes part.
Window f_GetWindow(int64_t time);
Window f_GetLastWindow(int64_t time);  // that was over by then

// The award for an attack that has won so many stars; 0 = none.
int f_GetAwardByStar(int stars);
inline constexpr int kAwardForVictory = 15, kAwardForDefeat = 16;  // of the whole legion

}  // namespace LegionBattleRules

// What the legion's dungeon goes by, for the client and the server alike.
#pragma once

#include <vector>

#include "playerdata/award.h"

struct LegionTollgateDT;

namespace LegionDungeonRules {

inline constexpr int kCamps = 4;                 // of a chapter, one for each kingdom and the rest
inline constexpr int kOpens = 10, kCloses = 22;  // o'clock
inline constexpr int kTries = 5;                 // that everybody has at the start of a day
inline constexpr int kExtraContri = 20;          // at most, for who strikes hard

// --- Times of the server ---
bool f_IsOpen(int64_t time);
bool f_IsOver(int64_t time);          // for that day
int f_GetRegained(int64_t time);      // further tries that the day has brought so far
int64_t f_GetNextTry(int64_t time);   // when it brings another one
int64_t f_GetMidnight(int64_t time);  // the next one, when all is as it was

// --- Chapters; both ends may be unknown to the tables ---
int f_GetLastChapter();
// Where a legion stands the next morning: one chapter beyond the furthest that it has passed, as
// far as its level goes, or at that one once more.
struct Way {
  int current = 0, passed = 0;  // 0 = none yet
  int limit = 0;                // of its level
  bool isBack = false;          // its chief wants to fight the same one again
};
int f_GetNextChapter(const Way& way);

// --- Camps, from 1; a row without content when there is none ---
// Chapter and camp as one number, as messages name them.
constexpr int f_GetKey(int chapter, int camp) {
  return chapter * 10 + camp;
}
const LegionTollgateDT& f_GetTollgate(int chapter, int camp);
int64_t f_GetHp(const LegionTollgateDT& camp);

// --- What lies in the chests behind a camp ---
struct BoxAward {
  int number = 0;  // of the award, from 1
  ResourceCommonDT thing;
  int boxes = 0;  // that hold it
};
std::vector<BoxAward> f_GetBoxAwards(const LegionTollgateDT& camp);

}  // namespace LegionDungeonRules

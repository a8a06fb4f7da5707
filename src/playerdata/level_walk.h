// Levels that take points, such as experience or money: how far some lead, what a way takes, and
// the items that they are given in.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

// The points that lead from a level to the next one; 0 = it is the last.
using LevelNeed = std::function<int64_t(int level)>;

struct LevelReached {
  int level = 0;
  int64_t points = 0;  // towards the next one
};
// Where so many points more lead. On the last level they stay.
LevelReached f_WalkUp(LevelReached from, int64_t points, const LevelNeed& need);
// The points for the whole way; 0 when the levels end before it does.
int64_t f_GetWayCost(int from, int to, const LevelNeed& need);
// How much of the step to the next level is done, 0 to 1; on the last level all of it.
float f_GetShare(const LevelReached& reached, const LevelNeed& need);

// Items that are worth points. A list of them says which ones are taken first.
struct PointItem {
  int64_t points = 0;  // of one
  int num = 0;         // that can be taken
};
// How many of each make up the points. Dropped: never more than these. Covered: at least these
// while there is enough, so that the last item may be worth more than it has to be.
enum class Remainder { Dropped, Covered };
std::vector<int> f_SplitPoints(int64_t points, const std::vector<PointItem>& items,
                               Remainder remainder);

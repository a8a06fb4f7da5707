/*
 * Does the arithmetic of levels and of the items that pay for them, without any state of its own.
 * The caller's function prices each step, and a price of 0 or less marks the last level. Splitting
 * points into items goes by the order of the list alone.
 */
#include "playerdata/level_walk.h"

#include <algorithm>

LevelReached f_WalkUp(LevelReached from, int64_t points, const LevelNeed& need) {
  LevelReached reached{from.level, from.points + points};
  // With steps of 100 and 200, 350 points from level 1 lead to level 3 with 50 left. A step of 0
  // has to end the loop, as it would subtract nothing for ever.
  for (int64_t step = need(reached.level); step > 0 && reached.points >= step;
       step = need(reached.level)) {
    reached.points -= step;
    ++reached.level;
  }
  return reached;
}

int64_t f_GetWayCost(int from, int to, const LevelNeed& need) {
  int64_t cost = 0;
  for (int level = from; level < to; ++level) {
    const int64_t step = need(level);
    if (step <= 0) return 0;
    cost += step;
  }
  return cost;
}

float f_GetShare(const LevelReached& reached, const LevelNeed& need) {
  const int64_t step = need(reached.level);
  return step > 0 ? static_cast<float>(reached.points) / static_cast<float>(step) : 1;
}

std::vector<int> f_SplitPoints(int64_t points, const std::vector<PointItem>& items,
                               Remainder remainder) {
  std::vector<int> counts(items.size());
  const auto take = [&](std::size_t i, bool isRoundedUp) {
    const PointItem& item = items[i];
    if (points <= 0 || item.points <= 0) return;
    // 25 points in items of 10 want 2, or 3 when rounded up.
    const int64_t wanted = (points + (isRoundedUp ? item.points - 1 : 0)) / item.points;
    const int taken = static_cast<int>(std::min<int64_t>(wanted, item.num - counts[i]));
    counts[i] += taken;
    // Rounding up can bring this below 0, which ends all further taking.
    points -= taken * item.points;
  };
  const bool isCovered = remainder == Remainder::Covered;
  // The first pass rounds up only where a single item is worth more than the rest. The second goes
  // backwards, so what is still missing comes from the end of the list first.
  for (std::size_t i = 0; i < items.size(); ++i) take(i, isCovered && points < items[i].points);
  // Something may be missing although there is more of what has been passed over.
  if (isCovered)
    for (std::size_t i = items.size(); i-- > 0;) take(i, true);
  return counts;
}

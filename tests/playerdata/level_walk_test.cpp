// Ways along levels, and the items that points are given in.
#include "playerdata/level_walk.h"

#include "support/support.h"

namespace {

// Three levels, each dearer than the one before.
int64_t need(int level) {
  // The steps cost 100, 200 and 300. A cost of zero is the sign that no further level exists, and
  // the walk, the way's cost and the share each have to respect it.
  return level < 3 ? 100 * (level + 1) : 0;
}

TEST(LevelWalkTest, PointsLeadAsFarAsTheyGo) {
  const auto walk = [](int level, int64_t there, int64_t points) {
    const LevelReached reached = f_WalkUp({level, there}, points, need);
    return std::pair(reached.level, reached.points);
  };
  EXPECT_EQ(walk(0, 0, 99), std::pair(0, int64_t{99}));
  // 50 + 250 = 300 points pay for the steps of 100 and 200 and leave nothing.
  EXPECT_EQ(walk(0, 50, 250), std::pair(2, int64_t{0}));
  // From level 1 the steps cost 200 and 300, so 500 of the 1000 are left over.
  EXPECT_EQ(walk(1, 0, 1000), std::pair(3, int64_t{500})) << "on the last level they stay";
  EXPECT_EQ(f_GetWayCost(0, 3, need), 600);
  EXPECT_EQ(f_GetWayCost(2, 4, need), 0) << "there is no fourth level";
  EXPECT_FLOAT_EQ(f_GetShare({1, 50}, need), 0.25F);
  // The last level has a need of zero, so its share is given as full instead of being divided.
  EXPECT_FLOAT_EQ(f_GetShare({3, 0}, need), 1);
}

TEST(LevelWalkTest, PointsAreSplitIntoItems) {
  using Counts = std::vector<int>;
  const auto drop = [](int64_t points, const std::vector<PointItem>& items) {
    return f_SplitPoints(points, items, Remainder::Dropped);
  };
  const auto cover = [](int64_t points, const std::vector<PointItem>& items) {
    return f_SplitPoints(points, items, Remainder::Covered);
  };
  // One 1000 and one 200 leave 75, which would take seven tens; three are in stock, so 45 are
  // dropped.
  EXPECT_EQ(drop(1275, {{1000, 9}, {200, 9}, {10, 3}}), (Counts{1, 1, 3}));
  // An item worth no points must be passed over, as nothing can be divided by it.
  EXPECT_EQ(drop(99, {{100, 9}, {0, 9}}), (Counts{0, 0}));
  EXPECT_EQ(cover(150, {{100, 2}, {10, 10}}), (Counts{1, 5}));
  EXPECT_EQ(cover(60, {{1000, 1}, {10, 10}}), (Counts{1, 0})) << "a remainder takes a whole one";
  // 100 + 3 * 10 = 130 leaves 20 open, and a second hundred covers them although that exceeds the
  // 150.
  EXPECT_EQ(cover(150, {{100, 2}, {10, 3}}), (Counts{2, 3})) << "what is missing is covered";
  // The whole stock is worth 230, less than asked for; it is all handed out without an error.
  EXPECT_EQ(cover(500, {{100, 2}, {10, 3}}), (Counts{2, 3})) << "there is no more";
}

}  // namespace

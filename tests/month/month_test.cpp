// An ordinary player's month: whether there is always something to do, to win, and to find.
#include <cstdlib>

#include "month/checks.h"
#include "month/evening.h"
#include "month/scales.h"
#include "month/trader.h"
#include "support/support.h"

namespace {

using month::Faults;

// MONTH_SEED=2 plays another month.
uint32_t seed() {
  const char* chosen = std::getenv("MONTH_SEED");
  return chosen ? static_cast<uint32_t>(std::atoi(chosen)) : 1;
}

TEST(MonthTest, IsWorthPlaying) {
  constexpr int kDays = 30;
  test::loadTables();
  const month::Diary diary = month::play(kDays, seed());
  std::printf("%s", diary.print().c_str());
  EXPECT_EQ(month::offPace(diary), Faults());
  EXPECT_EQ(month::offBudget(diary), Faults());
  EXPECT_EQ(month::piles(diary), Faults());
  EXPECT_EQ(month::deadEnds(diary), Faults());
  EXPECT_EQ(month::dullWeeks(diary), Faults());
  EXPECT_EQ(month::emptyDays(diary), Faults());
  EXPECT_EQ(month::idleHabits(diary), Faults());
  EXPECT_EQ(month::vainOffers(diary), Faults());
}

TEST(MonthTest, BeginsWithAnEveningFullOfNews) {
  test::loadTables();
  const month::Diary evening = month::playFirstEvening(seed());
  std::printf("%s", month::printEvening(evening).c_str());
  EXPECT_EQ(month::dullQuarters(evening), Faults());
}

TEST(MonthTest, NothingPaysForItself) {
  test::loadTables();
  EXPECT_EQ(month::moneyPumps(seed()), Faults());
}

// Asked for by whoever weighs enemies anew: --gtest_also_run_disabled_tests
TEST(MonthTest, DISABLED_WeighsEnemies) {
  constexpr int kDays = 60;
  test::loadTables();
  const month::Diary diary = month::play(kDays, seed());
  std::printf("%s%s", diary.print().c_str(), month::weighEnemies(diary).c_str());
}

}  // namespace

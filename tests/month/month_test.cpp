#include "month/habit.h"
#include "support/support.h"

namespace {

TEST(MonthTest, Days) {
  test::loadTables();
  const char* days = std::getenv("DAYS");
  const char* seed = std::getenv("SEED");
  const month::Diary diary = month::play(days ? atoi(days) : 3, seed ? atoi(seed) : 1);
  std::printf("%s", diary.print().c_str());
}

}  // namespace

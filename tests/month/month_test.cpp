// An ordinary player's month: whether there is always something to do, to win, and to find.
#include <cstdlib>
#include <fstream>

#include "assembly/game_types.h"
#include "month/checks.h"
#include "month/evening.h"
#include "month/scales.h"
#include "month/trader.h"
#include "server/play.h"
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

// Asked for by whoever wants to see what the player sees: MONTH_DAY=14 MONTH_SHOTS=folder, and
// MONTH_FLOW for another flow than the one that looks at his home page. All of them begin there.
TEST(MonthTest, DISABLED_ShowsAnEvening) {
  const auto chosen = [](const char* name, const char* usual) {
    const char* value = std::getenv(name);
    return std::string(value ? value : usual);
  };
  const int day = std::atoi(chosen("MONTH_DAY", "7").c_str());
  test::loadTables();
  const test::TempFolder folder;
  const auto players = folder.path() / "players", flow = folder.path() / "evening.flow";
  std::printf("%s", month::play(day, seed(), players).print().c_str());
  std::ofstream(flow) << "server clock 2026-06-" << (day < 10 ? "0" : "") << day << " 20:40:00\n"
                      << "wait NoticePanel\ntap NoticePanel/BtnKnow\nwait SwichAccountPage\n"
                      << "tap SwichAccountPage/InUserName\ntype \"" << month::kAccount << "\"\n"
                      << "tap SwichAccountPage/InPsw\ntype \"" << month::kPassword << "\"\n"
                      << "tap SwichAccountPage/BtnLogin\nwait scene GameMain\nwait 2\n"
                      << std::ifstream(chosen("MONTH_FLOW", "tests/month/evening.flow")).rdbuf();
  const auto start = [](engine::App& app) {
    registerGameTypes(app.types());
    app.world().loadScene("LoginScene");
  };
  EXPECT_TRUE(server::playFlow(flow, {.app = {.dataFolder = {}, .assetFolders = {"assets"}},
                                      .shots = chosen("MONTH_SHOTS", "shots"),
                                      .start = start,
                                      .onFrame = {},
                                      .players = players}));
}

}  // namespace

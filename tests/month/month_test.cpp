// An ordinary player's month: whether there is always something to do, to win, and to find.
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <set>
#include <sstream>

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
  // Text that is not a number gives the seed 0.
  return chosen ? static_cast<uint32_t>(std::atoi(chosen)) : 1;
}

// Each check returns the faults it has found, and none may be left. They are expectations and not
// assertions, so one run shows the faults of all checks, with the diary printed before them.
TEST(MonthTest, IsWorthPlaying) {
  constexpr int kDays = 30;
  test::loadTables();
  const month::Diary diary = month::play(kDays, seed());
  std::printf("%s", diary.print().c_str());
  EXPECT_EQ(month::offPace(diary), Faults());
  EXPECT_EQ(month::offBudget(diary), Faults());
  EXPECT_EQ(month::piles(diary), Faults());
  EXPECT_EQ(month::deadEnds(diary), Faults());
  EXPECT_EQ(month::standstills(diary), Faults());
  EXPECT_EQ(month::dullWeeks(diary), Faults());
  EXPECT_EQ(month::emptyDays(diary), Faults());
  EXPECT_EQ(month::idleHabits(diary), Faults());
  EXPECT_EQ(month::decidedWeeks(diary), Faults());
  EXPECT_EQ(month::vainOffers(diary), Faults());
}

// Plays the same days and seed with short visits instead of long ones, and asks only that he never
// comes to a standstill.
TEST(MonthTest, LeadsOnWhoHasTenMinutesADay) {
  constexpr int kDays = 30;
  test::loadTables();
  const month::Diary diary = month::playTenMinutesADay(kDays, seed());
  std::printf("%s", diary.print().c_str());
  EXPECT_EQ(month::standstills(diary), Faults());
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
  // Twice as long as the ordinary month, and without expectations: the result is what it prints.
  constexpr int kDays = 60;
  test::loadTables();
  const month::Diary diary = month::play(kDays, seed());
  std::printf("%s%s", diary.print().c_str(), month::weighEnemies(diary).c_str());
}

// Asked for by whoever wants to see what the player sees: MONTH_DAYS="7 14" MONTH_SHOTS=folder, and
// MONTH_FLOW for another flow than the one that looks at his home page. All of them begin there.
// With MONTH_PLAYERS=folder his accounts of these evenings stay there, and are found there the next
// time.
TEST(MonthTest, DISABLED_ShowsEvenings) {
  const auto chosen = [](const char* name, const char* usual) {
    const char* value = std::getenv(name);
    return std::string(value ? value : usual);
  };
  std::istringstream words(chosen("MONTH_DAYS", "7"));
  // The set sorts the days and drops doubles: "14 7 7" becomes 7 and 14. The last one is therefore
  // the longest month to be played.
  const std::set<int> days{std::istream_iterator<int>(words), {}};
  ASSERT_FALSE(days.empty());
  test::loadTables();
  const test::TempFolder folder;
  const std::filesystem::path kept = chosen("MONTH_PLAYERS", folder.path().c_str());
  const auto players = folder.path() / "players", flow = folder.path() / "evening.flow";
  const auto playersOn = [&](int day) { return kept / std::to_string(day); };
  // Called at the end of each day played, while the account file goes on changing, hence a copy
  // under the number of the day. Days that were not asked for are kept too. The target folder must
  // already exist, as copy_file does not make it.
  const auto keep = [&](const month::Bot& bot) {
    std::filesystem::copy_file(players, playersOn(static_cast<int>(bot.diary.days.size())),
                               std::filesystem::copy_options::overwrite_existing);
  };
  const auto isKept = [&](int day) { return std::filesystem::exists(playersOn(day)); };
  // If a single day is missing, all are played again from the first to the latest one asked for:
  // with 7 kept and 14 missing, fourteen days are played and the copy of 7 is overwritten.
  if (!std::ranges::all_of(days, isKept))
    std::printf("%s", month::play(*days.rbegin(), seed(), players, keep).print().c_str());
  const auto start = [](engine::App& app) {
    registerGameTypes(app.types());
    app.world().loadScene("LoginScene");
  };
  for (const int day : days) {
    // Day 7 becomes 2026-06-07, in step with kFirstMorning, so days beyond 30 have no date here.
    // He logs in with the account that Link::come made, and the chosen flow is added behind that.
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // when playFlow reads it.
    std::ofstream(flow) << "server clock 2026-06-" << (day < 10 ? "0" : "") << day << " 20:40:00\n"
                        << "wait NoticePanel\ntap NoticePanel/BtnKnow\nwait SwichAccountPage\n"
                        << "tap SwichAccountPage/InUserName\ntype \"" << month::kAccount << "\"\n"
                        << "tap SwichAccountPage/InPsw\ntype \"" << month::kPassword << "\"\n"
                        << "tap SwichAccountPage/BtnLogin\nwait scene GameMain\nwait 2\n"
                        << std::ifstream(chosen("MONTH_FLOW", "tests/month/evening.flow")).rdbuf();
    // A day that fails does not keep the later ones from being shown, and each has its own folder
    // for shots.
    EXPECT_TRUE(server::playFlow(
        flow, {.app = {.dataFolder = {}, .assetFolders = {"assets"}},
               .shots = std::filesystem::path(chosen("MONTH_SHOTS", "shots")) / std::to_string(day),
               .start = start,
               .onFrame = {},
               .players = playersOn(day)}))
        << "day " << day;
  }
}

}  // namespace

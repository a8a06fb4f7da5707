// Whether somebody who plays every day gets through the chapters, with the heroes that he has by
// then.
#include "framework/util/math.h"
#include "net/messages/goods.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "server/fight/fight.h"
#include "server/fight/side.h"
#include "server/people/daily_player.h"
#include "server/realm.h"
#include "support/strength.h"
#include "support/support.h"
#include "tables/challenges/patrol_land.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/dungeon/dungeon_tollgate.h"

namespace {

using server::Player;

struct PaceTest : testing::Test {
  const test::TempFolder folder;
  server::Clock clock;
  server::Realm realm{clock, folder / "players"};
  Player& player = realm.addPlayer("tiger");

  static void SetUpTestSuite() { test::loadTables(); }

  void lineUp(int level) { server::playUpTo(player, static_cast<int16_t>(level)); }

  static server::Side enemiesOf(int stage) {
    return server::monsters(
        ccMath::f_String2ArrayInt(tables().m_DungeonTollgateSC.f_GetSC(stage)->szMonsterId, ";"));
  }
  bool wins(int stage, int level) {
    lineUp(level);
    return fight(player, server::lineUp(player), enemiesOf(stage)).isWon;
  }
};

// Somebody who comes every day and never pays. What he has by each level, server::playUpTo knows.
struct Day {
  int number, level;
  int stages;  // of the main chapters, which he has won by then
};
constexpr Day kDays[] = {{1, 13, 17},  {2, 17, 19},  {3, 20, 20},  {5, 25, 23}, {7, 30, 25},
                         {10, 33, 28}, {14, 39, 31}, {21, 46, 36}, {30, 53, 40}};

struct Chapters {
  std::vector<int> stages, chapterOf;
  std::size_t won = 0;
  bool isOver() const { return won == stages.size(); }
};

// He spends what comes back in a day, and tries the next stage of each kind a few times.
TEST_F(PaceTest, AMonthLeadsThroughTheChapters) {
  constexpr int kEnergy = 380, kVigour = 140, kSessions = 10, kTries = 3, kLongestWait = 5;
  std::map<int, Chapters> kinds;
  for (const DungeonChapterDT* chapter : tables().m_DungeonChapterSC.f_GetAll())
    for (const int id : ccMath::f_String2ArrayInt(chapter->szTollgateId, ";")) {
      kinds[chapter->iChapterType].stages.push_back(id);
      kinds[chapter->iChapterType].chapterOf.push_back(chapter->iId % 100);
    }
  Chapters& main = kinds[1];
  PlayerLevelInfo level;
  level.f_UpdateInfo(1, 0);
  const auto isOpen = [&](const Chapters& some) {  // the others follow the main ones
    return !some.isOver() &&
           (&some == &main || main.isOver() || some.chapterOf[some.won] < main.chapterOf[main.won]);
  };
  const Day* expected = kDays;
  for (int day = 1, wonOn = 1; day <= kDays[std::size(kDays) - 1].number; ++day) {
    for (int i = 0; i < kSessions; ++i) {
      const int now = level.m_iAddLv();
      level.f_AddExp(GameFormula::f_EnergyCost2Exp(now, kEnergy / kSessions));
      level.f_AddExp(GameFormula::f_VigorCost2Exp(now, kVigour / kSessions));
    }
    for (const int type : {1, 2, 3})
      for (int tries = 0; tries < kTries && isOpen(kinds[type]); ++tries)
        if (wins(kinds[type].stages[kinds[type].won], level.m_iAddLv())) {
          ++kinds[type].won;
          wonOn = day;
          tries = -1;
        }
    EXPECT_LE(day - wonOn, kLongestWait) << "nothing new on day " << day;
    if (day != expected->number) continue;
    EXPECT_NEAR(level.m_iAddLv(), expected->level, 2) << "day " << day;
    EXPECT_NEAR(main.won, expected->stages, 3) << "day " << day;
    ++expected;
  }
  EXPECT_FALSE(main.isOver());
}

// Weighed by the heroes who come to a chapter: each stage takes a little more than the one before.
TEST_F(PaceTest, EachStageIsHarderThanTheOneBefore) {
  constexpr int kMain = 1, kLegend = 3;
  constexpr int kLevels[] = {4, 9, 13, 25, 33, 43, 50, 60};
  std::map<int, int> last;  // stage, by kinds of chapters
  for (const DungeonChapterDT* chapter : tables().m_DungeonChapterSC.f_GetAll()) {
    if (chapter->iChapterType > kLegend) continue;
    const int later = chapter->iChapterType == kMain ? 0 : 2;
    lineUp(kLevels[std::min<std::size_t>(chapter->iId % 100 + later, std::size(kLevels)) - 1]);
    const server::Side heroes = server::lineUp(player);
    const auto needed = [&](int stage) { return test::partNeeded(heroes, enemiesOf(stage)); };
    int& before = last[chapter->iChapterType];
    double least = before == 0 ? 0 : needed(before);
    for (const int id : ccMath::f_String2ArrayInt(chapter->szTollgateId, ";")) {
      const double part = needed(id);
      EXPECT_GT(part, least) << id << " is easier than " << before;
      least = part;
      before = id;
    }
  }
}

// Who has a little more power than pages recommend can win, and who has half of it cannot rely on
// that.
TEST_F(PaceTest, RecommendedPowerIsWhatItTakes) {
  std::map<int, int> levels;  // by the power that they bring
  for (int level = 1; level <= 100; ++level) {
    lineUp(level);
    levels.emplace(server::battlePower(player), level);
  }
  const auto wonWith = [&](int power, const std::vector<int>& enemies) {
    const auto level = levels.lower_bound(power);
    lineUp(level == levels.end() ? 100 : level->second);
    int won = 0;
    for (int fights = 0; fights < 10; ++fights)
      won += fight(player, server::lineUp(player), server::monsters(enemies)).isWon;
    return won;
  };
  const auto check = [&](const std::string& where, int power, const std::vector<int>& enemies) {
    const bool isWithinReach = power <= levels.rbegin()->first;
    EXPECT_TRUE(wonWith(power * 6 / 5, enemies) > 0 || !isWithinReach) << where;
    EXPECT_LT(wonWith(power / 2, enemies), 10) << where;
  };
  for (const PatrolLandDT* land : tables().m_PatrolLandSC.f_GetAll())
    check(std::string(land->szName), land->iPower,
          {land->iMonster1, land->iMonster2, land->iMonster3, land->iMonster4, land->iMonster5,
           land->iMonster6});
  for (const DailyPveGateDT* gate : tables().m_DailyPveGateSC.f_GetAll())
    check(std::to_string(gate->iId), ccMath::atoi(gate->szZhanLi1),
          {gate->iMoster11, gate->iMoster12, gate->iMoster13, gate->iMoster14, gate->iMoster15,
           gate->iMoster16});
}

// Before he has found anybody: the leader alone, with the sword that lies in the second stage.
TEST_F(PaceTest, TheFirstChapterIsForBeginners) {
  constexpr int kLevels[] = {1, 1, 2, 3, 4, 5};
  constexpr uint8_t kNobody = 8;
  constexpr int64_t kSword = 7;
  player.put(SC_EquipInfo{.id = kSword, .tempId = 3000, .lvIntensify = 1});
  player.put(SC_ClothArrayInfo{{0, kNobody, kNobody, kNobody, kNobody, kNobody}});
  const DungeonChapterDT& first = *tables().m_DungeonChapterSC.f_GetAll().front();
  for (int i = 0; const int id : ccMath::f_String2ArrayInt(first.szTollgateId, ";")) {
    SC_FormationInfo leader{.cardId = 1};
    if (i > 1) leader.equipId[0] = kSword;
    player.put(leader);
    player.put(SC_CardInit{.id = 1, .tempId = 1000, .lv = static_cast<int16_t>(kLevels[i++])});
    int won = 0;
    for (int fights = 0; fights < 20; ++fights)
      won += fight(player, server::lineUp(player), enemiesOf(id)).isWon;
    EXPECT_GE(won, 15) << id;
  }
}

}  // namespace

// Whether somebody who plays every day gets through the chapters, with the heroes that he has by
// then.
#include "framework/util/math.h"
#include "net/messages/goods.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "server/fight/fight.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "support/daily_player.h"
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

  void lineUp(int level) { test::playUpTo(player, level); }

  static server::Side enemiesOf(int stage) {
    return server::monsters(
        ccMath::f_String2ArrayInt(tables().m_DungeonTollgateSC.f_GetSC(stage)->szMonsterId, ";"));
  }
  bool wins(int stage, int level) {
    lineUp(level);
    return fight(player, server::lineUp(player), enemiesOf(stage)).isWon;
  }
};

// He goes on as soon as he can, and fights elsewhere until then. That may take a day, later a few.
TEST_F(PaceTest, NobodyIsHeldUpForLong) {
  constexpr int kEnergyOfADay = 300;
  for (const int type : {1, 2, 3}) {
    PlayerLevelInfo level;
    level.f_UpdateInfo(1, 0);
    int energy = 0;
    const auto spend = [&](int cost) {
      energy += cost;
      level.f_AddExp(GameFormula::f_EnergyCost2Exp(level.m_iAddLv(), cost));
    };
    for (const DungeonChapterDT* chapter : tables().m_DungeonChapterSC.f_GetAll()) {
      if (chapter->iChapterType != type) continue;
      for (const int id : ccMath::f_String2ArrayInt(chapter->szTollgateId, ";")) {
        const int cost = tables().m_DungeonTollgateSC.f_GetSC(id)->iEnergyCost;
        const int before = energy;
        const int patience = (1 + before / kEnergyOfADay / 3) * kEnergyOfADay;
        while (!wins(id, level.m_iAddLv()) && energy - before < patience) spend(cost);
        EXPECT_LT(energy - before, patience) << id << " at level " << level.m_iAddLv();
        spend(cost);
      }
    }
    EXPECT_LT(energy, 30 * kEnergyOfADay) << "for all chapters of type " << type;
  }
}

// Who has the power that pages recommend can win, and who has half of it cannot rely on that.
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
    EXPECT_TRUE(wonWith(power, enemies) > 0 || !isWithinReach) << where;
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

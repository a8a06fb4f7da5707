// Whether somebody who plays every day gets through the chapters, with the heroes that he has by
// then.
#include "framework/util/math.h"
#include "net/messages/goods.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "server/fight/fight.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "support/support.h"
#include "tables/challenges/patrol_land.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/dungeon/dungeon_tollgate.h"

namespace {

using enum EM_NeedLevel;
using server::Player;

// Better heroes and things are found on the way: these from such a level on. The places further
// behind have theirs a little later.
struct Tier {
  int level;
  int id;
};
using Tiers = std::vector<Tier>;
constexpr int kPlaces = 6;
constexpr EM_NeedLevel kOpen[kPlaces] = {{},
                                         OpenTwoCardLevel,
                                         OpenThereCardLevel,
                                         OpenFourCardLevel,
                                         OpenFiveCardLevel,
                                         OpenSixCardLevel};
const Tiers kHeroes[kPlaces] = {{{0, 1000}},
                                {{-9, 1110}, {12, 1109}, {36, 1103}, {70, 1101}},
                                {{-9, 1210}, {12, 1207}, {36, 1203}, {70, 1201}},
                                {{-9, 1309}, {12, 1308}, {36, 1307}, {70, 1304}},
                                {{-9, 1410}, {12, 1403}, {36, 1417}, {70, 1402}},
                                {{-9, 1111}, {12, 1416}, {36, 1404}, {70, 1204}}};
const Tiers kSuits = {{4, 3000}, {13, 3004}, {26, 3012}, {48, 3016}, {74, 3032}};
const Tiers kTreasures = {{14, 5004}, {32, 5008}, {58, 5012}, {80, 5016}};

int best(const Tiers& tiers, int level) {
  int id = 0;
  for (const Tier& tier : tiers)
    if (tier.level <= level) id = tier.id;
  return id;
}

struct PaceTest : testing::Test {
  const test::TempFolder folder;
  server::Clock clock;
  server::Realm realm{clock, folder / "players"};
  Player& player = realm.addPlayer("tiger");

  static void SetUpTestSuite() { test::loadTables(); }

  void lineUp(int level) {
    SC_ClothArrayInfo places{{8, 8, 8, 8, 8, 8}};
    for (uint8_t place = 0; place < kPlaces; ++place) {
      if (level < f_GetSysOpenLevel(kOpen[place])) continue;
      addHero(place, level);
      places.eClothArrayTeamPoolID.at(place) = place;
    }
    player.put(places);
  }

  void addHero(uint8_t place, int level) {
    const int late = level - 2 * place;
    const int card = best(kHeroes[place], late), steps = level / 15;
    const auto lv = static_cast<int16_t>(place == 0 ? level : std::max(level - 2, 1));
    player.put(SC_CardInit{.id = place + 1,
                           .tempId = static_cast<int16_t>(card),
                           .lv = lv,
                           .evolveId = steps > 0 ? card * 100 + steps : 0});
    SC_FormationInfo entry{.eFormationPos = place, .cardId = place + 1};
    const int suit = best(kSuits, late), treasure = best(kTreasures, late);
    for (int part = 0; part < 6; ++part) {
      const int64_t id = 100 + place * 10 + part;
      const bool isPiece = part < 4;
      if ((isPiece ? suit : treasure) == 0) continue;
      if (isPiece)
        player.put(SC_EquipInfo{.id = id, .tempId = suit + part, .lvIntensify = lv});
      else
        player.put(SC_TreasureInfo{.id = id,
                                   .tempId = treasure + part - 4,
                                   .Num = 1,
                                   .lvIntensify = static_cast<int16_t>(lv / 3)});
      entry.equipId.at(part) = id;
    }
    player.put(entry);
  }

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

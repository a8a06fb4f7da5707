/*
 * Puts into words what opens when: systems by level, goods by a type of condition. kNames ties
 * each system to its text, page and tab. f_GetCurLevelOpenSystemDes walks it to find the last
 * level that opened something and the next that will, and namesAt then collects the names at each
 * of these. f_CheckOpen stands apart from the table: it takes a type and a value and gives back
 * both the verdict and the hint.
 */
#include "ui/open_systems.h"

#include <ranges>

#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "team/team_places.h"

namespace {

struct SystemName {
  EM_NeedLevel system;
  int text;          // of the translation table
  const char* page;  // on which it can be tried
  int tab = kNone;
  int fixedLevel = 0;  // of what the game parameters do not tell

  // A fixedLevel other than 0 wins, so the rows with an empty system do not ask the game
  // parameters.
  int level() const { return fixedLevel ? fixedLevel : f_GetSysOpenLevel(system); }
};

// Of those that open at the same level the last one here is told first, and is where a tap leads.
using enum EM_NeedLevel;
constexpr SystemName kNames[] = {
    {GrabTreasureLevel, 1965, "GrabTreasurePage"},
    {RunningManLvel, 1966, "RunningManPage"},
    {LegionLevel, 1990, "LegionListPage"},
    {GrabTreasureFiveLevel, 1969, "GrabTreasurePage"},
    {DungeonEliteLevel, 1970, "DungeonChapterPage", 2},
    {LegendLevel, 1971, "DungeonChapterPage", 3},
    {BattleNumLevel, 1972, "DungeonChapterPage", 1},
    {SweepLevel, 1973, "DungeonChapterPage", 1},
    {OpenTwoCardLevel, 1974, "LineUpPage"},
    {OpenThereCardLevel, 1975, "LineUpPage"},
    {OpenFourCardLevel, 1976, "LineUpPage"},
    {OpenFiveCardLevel, 1977, "LineUpPage"},
    {OpenSixCardLevel, 1978, "LineUpPage"},
    {EquipRefine, 1981, "EquipBagPage"},
    {EquipIntenFiveLevel, 1980, "EquipBagPage"},
    {OpenReinforceLevel, 1979, "LineUpPage", eFormationPos_Reinforce},
    {EquipUpStar, 1982, "EquipBagPage"},
    {ArenaLevel, 1964, "ArenaPage"},
    {CardSky, 1983, "CardBagPage"},
    {OpenTreasureLevel, 1985, "GrabTreasurePage"},
    {DailyPveLevel, 1986, "DungeonChapterPage", 4},
    {DungeonJumpLevel, 1987, "DungeonChapterPage", 1},
    {BattleFormLevel, 1988, "BattleFormPage"},
    {RebelArmyLevel, 1968, "RebelArmy"},
    {PatrolLevel, 1967, "PatrolPage"},
    {CrossServerBattle, 2153, "CrossServerBattlePage"},
    {TariningLevel, 2151, "TariningPage"},
    {AwakeShopLevel, 1989, "ShopCommonPage", 2},
    {CardAwaken, 1984, "CardBagPage"},
    {TransmigrationCard, 2152, "CardChangePage"},
    {BattleNum3Level, 1991, "DungeonChapterPage", 1},
    {TransmigrationTreasure, 2154, "TransmigrationTreasurePage"},
    {{}, 2155, "LineUpPage", eFormationPos_Reinforce, 35},
    {{}, 2156, "LineUpPage", eFormationPos_Reinforce, 40},
    {{}, 2157, "LineUpPage", eFormationPos_Reinforce, 45},
    {{}, 2158, "LineUpPage", eFormationPos_Reinforce, 50},
    {{}, 2159, "LineUpPage", eFormationPos_Reinforce, 55},
    {{}, 2161, "CardBagPage", kNone, 60},
};

std::string namesAt(int level) {
  std::string names;
  // Backwards, so that the row listed last is named first and agrees with the page that
  // f_GetCurLevelOpenSystemDes picks.
  for (const SystemName& one : kNames | std::views::reverse)
    if (one.level() == level && ccUIManage::GetInstance().f_CheckHave(one.page))
      names += (names.empty() ? "" : "、") + CommonTools::f_GetTransLanguage(one.text);
  return names;
}

constexpr const char* kHintColour = "[ff5e00]";

}  // namespace

UITool::OpenSystems UITool::f_GetCurLevelOpenSystemDes(int upTo) {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  const SystemName *opened = nullptr, *next = nullptr;
  int openedAt = 0, nextAt = INT_MAX;
  for (const SystemName& one : kNames) {
    if (!ccUIManage::GetInstance().f_CheckHave(one.page)) continue;
    const int needed = one.level();
    // Take rows at 30, 35 and 40 and a player at 37: opened is 35 and next is 40. With upTo 32,
    // opened is 30 and next is still 40, as that depends on the player's level alone; the row at
    // 35 then counts as neither. Equal levels pass both tests, so the later row wins.
    if (needed <= std::min(level, upTo) && needed >= openedAt) {
      opened = &one;
      openedAt = needed;
    } else if (needed > level && needed <= nextAt) {
      next = &one;
      nextAt = needed;
    }
  }
  // nextAt is still INT_MAX when nothing lies ahead, and goes out as 0.
  return {opened ? namesAt(openedAt) : "", next ? namesAt(nextAt) : "", openedAt, next ? nextAt : 0,
          opened ? opened->page : nullptr, opened ? opened->tab : kNone};
}

std::vector<int> UITool::f_GetOpenedAt(int level) {
  std::vector<int> opened;
  // Rows whose page this client lacks are listed as well, unlike in namesAt.
  for (const SystemName& one : kNames)
    if (one.level() == level) opened.push_back(one.text);
  return opened;
}

UITool::OpenCondition UITool::f_CheckOpen(int openType, int openValue) {
  const UserDataUnit& user = *pools().m_UserData;
  const auto condition = [](bool isOpen, int text, int value) {
    return OpenCondition{isOpen, kHintColour + CommonTools::f_GetTransLanguage(text, value)};
  };
  switch (static_cast<EM_OpenType>(openType)) {
    case EM_OpenType::Always:
      return {true, kHintColour};
    case EM_OpenType::Level:
      return condition(user.f_GetProperty(eUserAttr_Level) >= openValue, 1994, openValue);
    case EM_OpenType::TowerStars:
      return condition(milestones().towerStars() >= openValue, 1995, openValue);
    case EM_OpenType::ArenaRank: {
      const int rank = milestones().arenaRank();
      // A smaller rank is better, but 0 or less would pass the upper bound too, so it is ruled out
      // first.
      return condition(rank > 0 && rank <= openValue, 1996, openValue);
    }
    case EM_OpenType::LegionLevel:
      return condition(milestones().legionLevel() >= openValue, 1997, openValue);
    case EM_OpenType::VipExp:
      // The value is compared as it stands, while the hint shows what f_GetVipLv makes of it.
      return condition(user.f_GetProperty(eUserAttr_Vip) >= openValue, 936, f_GetVipLv(openValue));
  }
  // An unknown type counts as closed. The hint holds the colour tag alone, so it is not an empty
  // string even then.
  return {false, kHintColour};
}

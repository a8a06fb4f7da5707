#include "ui/open_systems.h"

#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"
#include "playerdata/user_data_unit.h"
#include "ui/texts/common_tools.h"

namespace {

struct SystemName {
  EM_NeedLevel system;
  int text;  // of the translation table
};

// Of those that open at the same level the last one here is told.
using enum EM_NeedLevel;
constexpr SystemName kNames[] = {
    {GrabTreasureLevel, 1965},
    {RunningManLvel, 1966},
    {PatrolLevel, 1967},
    {LegionLevel, 1990},
    {GrabTreasureFiveLevel, 1969},
    {DungeonEliteLevel, 1970},
    {LegendLevel, 1971},
    {BattleNumLevel, 1972},
    {SweepLevel, 1973},
    {OpenTwoCardLevel, 1974},
    {OpenThereCardLevel, 1975},
    {OpenFourCardLevel, 1976},
    {OpenFiveCardLevel, 1977},
    {OpenSixCardLevel, 1978},
    {EquipRefine, 1981},
    {EquipIntenFiveLevel, 1980},
    {OpenReinforceLevel, 1979},
    {EquipUpStar, 1982},
    {ArenaLevel, 1964},
    {CardSky, 1983},
    {CardAwaken, 1984},
    {OpenTreasureLevel, 1985},
    {DailyPveLevel, 1986},
    {DungeonJumpLevel, 1987},
    {BattleFormLevel, 1988},
    {RebelArmyLevel, 1968},
    {AwakeShopLevel, 1989},
    {BattleNum3Level, 1991},
};

constexpr const char* kHintColour = "[ff5e00]";

}  // namespace

std::string UITool::f_GetOpenSystemDes(EM_NeedLevel system) {
  const auto name = std::ranges::find(kNames, system, &SystemName::system);
  return name == std::end(kNames) ? "" : CommonTools::f_GetTransLanguage(name->text);
}

UITool::OpenSystems UITool::f_GetCurLevelOpenSystemDes() {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  const SystemName *opened = nullptr, *next = nullptr;
  int openedAt = 0, nextAt = INT_MAX;
  for (const SystemName& one : kNames) {
    const int needed = f_GetSysOpenLevel(one.system);
    if (needed <= level && needed >= openedAt) {
      opened = &one;
      openedAt = needed;
    } else if (needed > level && needed <= nextAt) {
      next = &one;
      nextAt = needed;
    }
  }
  const auto text = [](const SystemName* name) {
    return name ? CommonTools::f_GetTransLanguage(name->text) : std::string();
  };
  return {text(opened), text(next), next ? nextAt : 0};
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
      return condition(rank > 0 && rank <= openValue, 1996, openValue);
    }
    case EM_OpenType::LegionLevel:
      return condition(milestones().legionLevel() >= openValue, 1997, openValue);
    case EM_OpenType::VipExp:
      return condition(user.f_GetProperty(eUserAttr_Vip) >= openValue, 936, f_GetVipLv(openValue));
  }
  return {false, kHintColour};
}

// What the player may use already: systems by level, privileges by VIP level.
#pragma once

#include <string>
#include <vector>

// Systems that open at a level; the numbers are rows of the game-parameter table.
enum class EM_NeedLevel {
  CardCultivate = 9,
  GrabTreasureLevel = 10,
  RunningManLvel = 11,
  PatrolLevel = 12,
  LegionLevel = 13,
  GrabTreasureFiveLevel = 14,
  DungeonEliteLevel = 15,
  LegendLevel = 16,
  BattleNumLevel = 17,
  SweepLevel = 18,
  OpenTwoCardLevel = 19,
  OpenThereCardLevel = 20,
  OpenFourCardLevel = 21,
  OpenFiveCardLevel = 22,
  OpenSixCardLevel = 23,
  EquipRefine = 24,
  OpenReinforceBuffLevel = 25,
  EquipIntenFiveLevel = 26,
  OpenReinforceLevel = 27,
  EquipUpStar = 28,
  ArenaLevel = 29,
  CardSky = 30,
  CardAwaken = 31,
  OpenTreasureLevel = 32,
  DailyPveLevel = 33,
  DungeonJumpLevel = 34,
  BattleFormLevel = 35,
  GuidanceEndLevel = 36,
  RebelArmyLevel = 37,
  AwakeShopLevel = 38,
  BattleNum3Level = 44,
  Festivals = 52,
  CrossServerBattle = 60,
  TariningLevel = 70,
  TransmigrationCard = 74,
  TransmigrationTreasure = 75,
};

// What VIP levels bring: rows of the table of privileges. Some open a feature, others are how often
// a day it can be used, or how much there is room for.
struct EM_VipPrivilege {
  enum : int {
    Exp = 1,  // that leads to the next VIP level
    GrabFiveTimes = 2,
    Sweep = 3,
    GrabOneKey = 4,
    RefineOneKey = 5,
    TripleSpeed = 6,
    BagRoom = 7,
    TreasureRoom = 8,
    AutoStarUp = 9,
    TreasureOneKey = 10,
    DoubleStrengthening = 11,
    TripleStrengthening = 12,
    AwakenShopRefreshes = 13,
    LuckySymbols = 14,
    StageResets = 15,
    HeroShopRefreshes = 16,
    CrusadeTokens = 17,
    TreasureBoxes = 18,
    EquipBoxes = 19,
    ExpStones = 20,
    VigorPills = 21,
    EnergyPills = 22,
    Silver = 23,
    LegendFights = 24,
    LegionFights = 25,
    TowerResets = 26,
    TowerEliteFights = 27,
    SkipFight = 28,
    CrossServerFights = 29,
  };
};

int f_GetSysOpenLevel(EM_NeedLevel system);  // 0 = from the start
bool f_GetIsOpensystem(EM_NeedLevel system);

bool f_IsValentine();  // the event takes place

int f_GetVipLv(int vipExp);         // 0 to 15
int f_GetVipNeedExp(int vipLevel);  // the VIP experience that leads beyond this level
// What a privilege is worth at a VIP level; privileges are rows of their table.
int GetTimesByVip(int privilege, int vipLevel);
// The lowest VIP level that has it; 0 = none needed, or none has.
int f_GetVipLvLimit(int privilege);

// What opens from a level on, or else from a VIP level on. Pages ask f_IsUnlocked of ui/needs.h,
// which tells the player what is missing.
//   const Unlock sweep{"扫荡", f_GetSysOpenLevel(EM_NeedLevel::SweepLevel),
//   EM_VipPrivilege::Sweep};
struct Unlock {
  const char* name;
  int level;  // kNone = no level opens it
  int privilege;

  bool isOpen() const;
  std::string requirement() const;  // "扫荡30级或VIP1开启"
};

// How many heroes, pieces or stacks of a kind fit into the player's bag.
int f_GetBagCapacity();
// All privileges of a VIP level, as the player reads them.
std::vector<std::string> f_GetVipDesc(int vipLevel);

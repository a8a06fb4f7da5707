// What fight is being fought, and where the player wants to be after it.
#pragma once

#include <vector>

#include "framework/engine.h"

// The kinds of fights. The first three are the kinds of dungeon chapters as well.
enum class EM_Fight_Enum {
  eFight_Invalid = 0,
  eFight_DungeonMain = 1,
  eFight_DungeonElite = 2,
  eFight_Legend = 3,
  eFight_DailyPve = 4,
  eFight_Rebel = 6,
  eFight_Friend = 7,
  eFight_Guild = 8,
  eFight_Arena = 10,
  eFight_ArenaSweep = 11,
  eFight_CrusadeRebel = 12,
  eFight_Boss = 13,
  eFight_LegionDungeon = 14,
  eFight_GrabTreasure = 15,
  eFight_GrabTreasureSweep = 16,
  eFight_RunningMan = 18,
  eFight_RunningManElite = 19,
  eFight_Patrol = 20,
  eFight_LegionBattle = 21,
  eFight_CrossServerBattle = 22,
  eFight_CardBattle = 23,
};

// With UIMessageDef::UI_BATTLE_SPEED: slower than usual. Other numbers are so many times the usual
// speed, 0 is a pause.
inline constexpr int kSlowMotion = 99;

// Set before the fight is asked for, and read until the home page is back:
//   staticValue().m_Param<BattleCommonConfig>().m_iTollgateId
struct BattleCommonConfig {
  EM_Fight_Enum m_eBattleType = EM_Fight_Enum::eFight_Invalid;
  int m_iChapterId = 0, m_iTollgateId = 0;
  bool m_bIsHandle = false;  // a dungeon stage that has been won before
  // The server is working it out. What it says meanwhile is known only after the fight.
  bool isAskedFor = false;

  // Also sets up all that belongs to the new fight: what the heroes say in it, the player's level
  // before it, and the way home.
  void f_UpdateInfo(EM_Fight_Enum kind, int chapter = 0, int tollgate = 0);
};

enum class EM_Battle2MenuProcess {
  None,
  Dungeon,
  Arena,
  CrusadeRebel,
  GrabTreasure,
  RunningMan,
  RunningManElite,
  BattleLose,
  Patrol,
  LegionDungeon,
  LegionBattle,
  CrossServerBattle,
  CardBattle,
};

// What the player chose to improve after a lost fight: the first value of BattleLose.
enum class EM_BattleLoseProcess { GetMoreCard, CardIntensify, EquipIntensify, LineupChange };

// The main scene is loaded anew after a fight, and its home page leads on to where this says:
//   staticValue().m_Param<Battle2MenuProcessParam>() = {EM_Battle2MenuProcess::Dungeon, {chapter}};
// It is gone when the home page has read it. The page of the mode is opened with it.
struct Battle2MenuProcessParam : Shared {
  Battle2MenuProcessParam() = default;
  Battle2MenuProcessParam(EM_Battle2MenuProcess type, std::vector<Arg> params)
      : m_emType(type), m_Params(std::move(params)) {}

  EM_Battle2MenuProcess m_emType = EM_Battle2MenuProcess::None;
  std::vector<Arg> m_Params;
};

// Where the player wants to be after a fight. The main scene is loaded anew for it, and its home
// page leads on.
#pragma once

#include <vector>

#include "framework/engine.h"

class ccUIBase;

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

//   staticValue().m_Param<Battle2MenuProcessParam>() = {EM_Battle2MenuProcess::Dungeon, {chapter}};
// It is gone when the home page has read it. The page of the mode is opened with it.
struct Battle2MenuProcessParam : Shared {
  Battle2MenuProcessParam() = default;
  Battle2MenuProcessParam(EM_Battle2MenuProcess type, std::vector<Arg> params)
      : m_emType(type), m_Params(std::move(params)) {}

  EM_Battle2MenuProcess m_emType = EM_Battle2MenuProcess::None;
  std::vector<Arg> m_Params;
};

// From the page of a lost fight to the main scene, where the player improves what he chose.
void f_ProcessBattleLose(EM_BattleLoseProcess chosen);

// False when nothing is left to be done.
bool f_Battle2MenuProcess(ccUIBase& home);

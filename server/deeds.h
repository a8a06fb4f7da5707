// What players have done, day by day: the one ledger for main tasks, daily tasks, achievements, the
// seven days and the festivals.
//
//   note(player, Deed::ArenaFight);                            a feature writes it down by one line
//   timesOf(player, Deed::ArenaFight)                          ever
//   timesOf(player, Deed::ArenaFight, player.realm.clock.day())  since that day; an end can follow
//
// Requests that always count have their line in the table of deeds.cpp. What is spent and what is
// paid is noted where it changes hands. Who has to hear of a deed at once: realm.onDeed.
#pragma once

#include <cstdint>
#include <map>

#include "engine/core/fields.h"

namespace server {

class Player;

// Saved by their numbers: new ones come last.
enum class Deed : int32_t {
  Login = 1,  // once a day
  LevelGained,

  // --- Fights that were won, unless it says more ---
  MainStage = 10,
  EliteStage,
  LegendStage,
  DailyStage,
  TowerStage,
  TowerReset,
  ArenaFight,  // won or lost
  ArenaWin,
  CrossServerFight,  // won or lost
  RebelAttack,       // won or lost
  RebelShared,
  Grab,  // of treasures, won or lost
  RebelBeaten,
  RebelExploit,  // each that a fight has earned

  // --- Heroes and gear ---
  CardLevel = 30,
  CardEvolve,
  CardSky,  // each try
  CardAwaken,
  EquipStrengthen,  // each level that was asked for
  EquipRefine,      // each stone
  EquipStar,
  TreasureStrengthen,
  TreasureRefine,
  TreasureMade,  // each one
  Formation,
  Reinforcement,
  Training,
  NormalRecruit,  // of heroes, each one
  SuperiorRecruit,
  SuperiorTen,  // ten at once
  TrainingForSycee,
  PurpleTreasureMade,
  OrangeTreasureMade,

  // --- Company ---
  VigorGiven = 50,
  RiotCalmed,
  Patrol,
  LegionOffering,
  SmallOffering,
  MiddleOffering,
  GreatOffering,
  PatrolForSycee,

  // --- What was spent ---
  SyceeSpent = 70,
  EnergySpent,
  YuanPaid,
  EnergyPillBought,
  VigorPillBought,
  CrusadeTokenBought,
  FameSpent,
  FeatsSpent,
  PrestigeSpent,
  GeneralSoulsSpent,

  // --- Shops and gifts ---
  GeneralsStoreRefreshed = 90,
  GeneralsStoreBought,
  WelfareTaken,
};

void note(Player& player, Deed deed, int times = 1);
int timesOf(Player& player, Deed deed);
int timesOf(Player& player, Deed deed, int32_t sinceDay, int32_t endDay = INT32_MAX);
int timesOn(Player& player, Deed deed, int32_t day);
// By days.
const std::map<int32_t, int32_t>& daysOf(Player& player, Deed deed);

struct Deeds {
  static constexpr int kDaysKept = 62;  // two festivals

  std::map<int32_t, int32_t> ever;                     // by Deed
  std::map<int32_t, std::map<int32_t, int32_t>> days;  // the same for each day
  FIELDS(ever, days)
};

}  // namespace server

// All kinds of fights: how each of them looks and sounds, and what comes after it.
#pragma once

#include <functional>
#include <span>

#include "battle/battle_config.h"
#include "services/audio_manager.h"

struct FightKind {
  EM_Fight_Enum kind{};

  // --- The fight ---
  int background = 5;  // of the landscapes "battlebg1" to "battlebg5"
  AudioMusicType music = AudioMusicType::BattleMusic;

  // --- The way home; None = as it was set before ---
  EM_Battle2MenuProcess home = EM_Battle2MenuProcess::None;
  std::vector<Arg> (*place)(const BattleCommonConfig& fight) = nullptr;  // what home is told

  // --- The result ---
  int waitText = 0;                  // of the translation table, while it has not come
  std::function<void()> showResult;  // opens its page
  bool (*hasResult)() = nullptr;     // whether the server has told it
};

// All rows; assembly/fights.cpp has them. The last one is for kinds without a row.
std::span<const FightKind> fightKinds();
const FightKind& f_GetFightKind(EM_Fight_Enum kind);

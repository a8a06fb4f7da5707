// All kinds of fights: how each of them looks and sounds, and what comes after it.
#pragma once

#include <functional>

#include "battle/battle_config.h"
#include "boot/audio_manager.h"

// A mode that is built says in its row of fight_kinds.cpp when the result of its fight is there;
// everything else stands there already.
struct FightKind {
  EM_Fight_Enum kind{};

  // --- The fight ---
  int background = 5;  // of the landscapes "battlebg1" to "battlebg5"
  AudioMusicType music = AudioMusicType::BattleMusic;

  // --- The way home; None = as it was set before ---
  EM_Battle2MenuProcess home = EM_Battle2MenuProcess::None;
  std::vector<Arg> (*place)(const BattleCommonConfig& fight) = nullptr;  // what home is told

  // --- The result ---
  int waitText = 0;                      // of the translation table, while it has not come
  std::function<void()> showResult;      // opens its page
  std::function<bool()> hasResult = {};  // none = the mode is not built yet
};

const FightKind& f_GetFightKind(EM_Fight_Enum kind);

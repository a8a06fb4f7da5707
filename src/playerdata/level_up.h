// What "LevelUpPage" shows when the player has reached a new level.
#pragma once

#include <optional>

#include "framework/engine.h"

struct LevelUpPageParam : Shared {
  int mOldLevel = 0, mNewLevel = 0;
  int mOldEnergy = 0, mNewEnergy = 0;
  int mOldVigor = 0, mNewVigor = 0;
};

// Set while the page waits for the main scene, which takes it from there:
//   if (auto levelUp = std::exchange(staticValue().m_Param<PendingLevelUp>(), {})) ...
struct PendingLevelUp : std::optional<LevelUpPageParam> {
  using optional::optional;
};
